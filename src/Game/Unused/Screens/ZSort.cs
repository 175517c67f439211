using Ironvale.Game.Core.UI;

namespace Ironvale.Game.UI;

/// <summary>Keeps its children ordered by their distance from the camera.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class ZSort : LoadingClientBehaviour
{
    private Transform? m_Camera;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public float GetDepth(Transform child) =>
        m_Camera.Exists() ? Vector3.Dot(child.Position - m_Camera.Position, m_Camera.Forward) : child.Position.Z;

    public bool Sort() => DepthSorting.Sort(Transform, GetDepth);

    protected override void PostLoadStart()
    {
        if (Object.GetHighest<Canvas>() is { Mode: CanvasMode.World })
            m_Camera = BraskUtil.GetMainCamera()?.Transform;
    }

    protected override void AfterFrame()
    {
        while (IsDoneLoading && Sort())
        {
        }
    }
}
