namespace Ironvale.Game.UI;

/// <summary>Marks what a screen can be opened with.</summary>
public interface IScreenData;
