namespace Ironvale.Game;

/// <summary>UI that belongs to a place in the world, such as a marker. The mouse wheel zooms the view there, too.</summary>
public interface IWorldMark;
