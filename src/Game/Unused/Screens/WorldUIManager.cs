/*
 * Keeps the checked-in elements in a dictionary by transform id and as children of its own
 * transform. After each frame it scales them, which refreshes their depths, and then sorts the
 * children by priority or depth. An element that checks in while no manager exists is not
 * registered.
 */
namespace Ironvale.Game.Core.UI;

/// <summary>Updates all world-anchored UI elements once per frame and sorts them by depth.</summary>
/// <remarks>Unused: anchored elements use Ironvale.Game.UI.WorldUIManager.</remarks>
public sealed class WorldUIManager : Behaviour
{
    private static WorldUIManager? s_Singleton;

    private readonly Dictionary<int, WorldUIBehaviour> m_WorldUIElements = new(100);
    private readonly Func<Transform, float> m_Priority;

    /// <summary>
    /// The indexer throws for a child without an entry, so only checked-in elements belong under
    /// this transform.
    /// </summary>
    public WorldUIManager() => m_Priority = child => m_WorldUIElements[child.Id].GetSortPriority();

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public static WorldUIManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static void CheckIn(WorldUIBehaviour element)
    {
        if (Get() is not { } manager)
            return;
        manager.m_WorldUIElements[element.Transform.Id] = element;
        element.Transform.SetParent(manager.Transform);
    }

    public static void CheckOut(WorldUIBehaviour element) => Get()?.m_WorldUIElements.Remove(element.Transform.Id);

    public bool Sort() => DepthSorting.Sort(Transform, m_Priority);

    protected override void WhenCreated() => s_Singleton = this;

    protected override void AfterFrame()
    {
        if (Camera.Main == null)
            return;
        foreach (WorldUIBehaviour element in m_WorldUIElements.Values)
            element.ScaleToCamera();
        // Runs after the scaling so that it sees this frame's depths, and repeats until Sort
        // returns false.
        while (Sort())
        {
        }
    }
}
