namespace Ironvale.Server;

/// <summary>A commit failed. None of the work took effect, and it may be retried.</summary>
internal sealed class StorageException(Exception inner) : Exception("The database could not store the work", inner);
