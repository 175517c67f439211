namespace Ironvale.Game.UI;

/// <summary>A draggable that leaves a placeholder behind during the drag.</summary>
public interface IReplaceable
{
    SceneObject GetReplacement();

    /// <summary>True if the placeholder itself is used and kept; otherwise a temporary copy is used.</summary>
    bool IsReplacementPreInstantiated();
}
