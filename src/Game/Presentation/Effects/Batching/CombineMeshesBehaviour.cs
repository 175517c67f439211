namespace Ironvale.Game;

/// <summary>Merges all meshes below its object when the scene starts, then removes itself.</summary>
public sealed class CombineMeshesBehaviour : Behaviour
{
    protected override void WhenStarted()
    {
        MeshBatcher.Batch(Object, null, includeInactive: false, MeshBatcher.ActionOnEnd.None);
        World.Destroy(Object);
    }
}
