namespace Ironvale.Server;

/// <summary>Hides an amount from the player until the key's tutorial step is done.</summary>
internal sealed record DisplayModifier(int Currency, int Key, long Amount);
