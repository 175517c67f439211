namespace Ironvale.Game;

/// <summary>Base class for conditions on the scene object that owns the tree.</summary>
/// <remarks>Unused: no sequence has this condition.</remarks>
public class GOCondition : ActCondition
{
    protected SceneObject? Target { get; private set; }

    protected Transform? Transform => Target?.Transform;

    protected override void OnInitialize(ActParams parameters) => Target = (parameters as GOParams)?.Target;
}
