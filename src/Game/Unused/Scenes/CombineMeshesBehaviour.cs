namespace Ironvale.Game;

/// <summary>Merges all meshes below its object when the scene starts, then removes itself.</summary>
/// <remarks>Unused: scenes batch their objects in other ways.</remarks>
public sealed class CombineMeshesBehaviour : Behaviour
{
    protected override void WhenStarted()
    {
        MeshBatcher.Batch(Object, null, includeInactive: false, MeshBatcher.ActionOnEnd.None);
        World.Destroy(Object);
    }
}
