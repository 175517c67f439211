namespace Ironvale.Game;

/// <summary>Opens the celebration of a new level or tier.</summary>
public sealed record PlayerProgressionPopupData(ProgressionType Type) : UI.IScreenData;
