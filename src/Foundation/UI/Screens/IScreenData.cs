namespace Ironvale.Game.UI;

/// <summary>Marks the data that a screen can be opened with.</summary>
public interface IScreenData;
