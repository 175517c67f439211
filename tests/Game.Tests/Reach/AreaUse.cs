namespace Ironvale.Game.Tests;

/// <summary>Code in one area of the game that names a type or member of another.</summary>
/// <param name="Place">The file, and the line or the member whose declaration names the type.</param>
internal sealed record AreaUse(string From, string To, string Place, string Type, string Member);
