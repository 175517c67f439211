namespace Ironvale.Game.UI;

/// <summary>A draggable that stays in place while a duplicate is dragged.</summary>
public interface IDuplicatable
{
    SceneObject GetDuplicate();

    /// <summary>True if the duplicate itself is dragged and kept; otherwise a temporary copy is used.</summary>
    bool IsDuplicatePreIntantiated();
}
