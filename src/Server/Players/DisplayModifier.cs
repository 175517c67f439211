namespace Ironvale.Server;

/// <summary>Hides an amount from the player until the tutorial step behind the key is done.</summary>
internal sealed record DisplayModifier(int Currency, int Key, long Amount);
