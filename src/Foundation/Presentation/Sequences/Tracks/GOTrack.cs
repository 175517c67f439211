namespace Ironvale.Game;

/// <summary>Base class for tracks that act on the scene object that owns the tree.</summary>
public class GOTrack : ParamsTrack<GOParams>
{
    protected SceneObject? Target { get; private set; }

    protected Transform? Transform => Target?.Transform;

    protected override bool OnInitialize(ActParams parameters)
    {
        Target = (parameters as GOParams)?.Target;
        return parameters is GOParams;
    }
}
