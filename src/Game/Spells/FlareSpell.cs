namespace Ironvale.Game;

/// <summary>The command spell that every squad has; the HUD binds one to each squad card.</summary>
public sealed class FlareSpell : CommandSpell;
