#pragma once

#include <string>
#include <vector>

class IData;

// Reads data documents, XML or binary. They are read on the calling thread, or on loader threads while the
// loading screen is shown.
namespace Documents {
// Makes the next Load of this path read the document on a new thread. The weight is the number of steps that
// the document's loaders will report with AdvanceProgress.
void AddThreaded(const std::string& path, int weight);

// Reads a document. Its loaders can use the parent object, for example to store their result there. If there
// is a parent, the document is always read on the calling thread. Returns false if the document can't be
// read, but always true if a new thread reads it.
bool Load(const std::string& path, IData* parent = nullptr, int flags = 0);
// Returns the paths of all "*.xml" and "*.xmlb" files in a folder and its subfolders, in the order in which
// to load them. Empty if the folder doesn't exist. Generated files, in folders named "made", come first,
// because handwritten documents refer to them. Both groups are sorted by path.
std::vector<std::string> ListFolder(const std::string& folder);
void LoadFolder(const std::string& folder);

// Loaders on a loader thread call AdvanceProgress after each step. GetProgress returns the progress of all
// loader threads, from 0 to 1.
void AdvanceProgress();
float GetProgress();

// Waits for all loader threads. The caller must not hold the loader lock.
void JoinThreads();
} // namespace Documents
