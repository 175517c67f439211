namespace Ironvale.Game.UI;

/// <summary>A draggable that stays where it is and sends a double.</summary>
public interface IDuplicatable
{
    SceneObject GetDuplicate();

    /// <summary>The double itself is carried, and kept; otherwise a copy that goes afterwards.</summary>
    bool IsDuplicatePreIntantiated();
}
