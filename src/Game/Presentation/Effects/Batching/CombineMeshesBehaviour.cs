namespace Ironvale.Game;

/// <summary>Merges everything below its object when the scene starts, and goes.</summary>
public sealed class CombineMeshesBehaviour : Behaviour
{
    protected override void WhenStarted()
    {
        MeshBatcher.Batch(Object, null, includeInactive: false, MeshBatcher.ActionOnEnd.None);
        World.Destroy(Object);
    }
}
