namespace Ironvale.Game;

/// <summary>Obsolete: the pool ends effects. It only warns about templates that still carry it.</summary>
/// <remarks>Unused: retired; effects end by their own duration.</remarks>
public sealed class DestroyAfterTime : Behaviour
{
    protected override void WhenCreated()
    {
        string path = "";
        for (Transform? ancestor = Transform.Parent; ancestor != null; ancestor = ancestor.Parent)
            path = $".{ancestor.Name}{path}";
        Log.Warning(path + " Should not be using DestroyAfterTime");
    }
}
