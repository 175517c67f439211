namespace Ironvale.Server;

/// <summary>How often a store row was bought in the window that began then.</summary>
internal sealed record PurchaseCount(long Window, int Count);
