namespace Ironvale.Server;

/// <summary>The language in which a player has fetched the news since login, and the ids of the items they have received.</summary>
internal sealed record NewsReader(string Language, int[] Known);
