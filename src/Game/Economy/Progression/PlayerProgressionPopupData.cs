namespace Ironvale.Game;

/// <summary>The arguments of the popup that celebrates a new level or tier.</summary>
public sealed record PlayerProgressionPopupData(ProgressionType Type) : UI.IScreenData;
