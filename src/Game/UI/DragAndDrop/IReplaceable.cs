namespace Ironvale.Game.UI;

/// <summary>A draggable that leaves something in its place meanwhile.</summary>
public interface IReplaceable
{
    SceneObject GetReplacement();

    /// <summary>The thing itself is laid there, and stays there; otherwise a copy that goes afterwards.</summary>
    bool IsReplacementPreInstantiated();
}
