namespace Ironvale.Game;

/// <summary>Base class for conditions on the scene object that owns the tree.</summary>
public class GOCondition : ActCondition
{
    protected SceneObject? Target { get; private set; }

    protected Transform? Transform => Target?.Transform;

    protected override void OnInitialize(ActParams parameters) => Target = (parameters as GOParams)?.Target;
}
