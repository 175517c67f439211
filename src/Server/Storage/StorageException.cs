namespace Ironvale.Server;

/// <summary>Work could not be stored. None of it happened; it may be tried again.</summary>
internal sealed class StorageException(Exception inner) : Exception("The database could not store the work", inner);
