namespace Ironvale.Game;

/// <summary>
/// Draws a model in front of anything that hides it, by moving it towards the camera and scaling it down to keep its apparent size.
/// </summary>
internal sealed class InFront : Behaviour
{
    /// <summary>Distance in metres; enough to clear the tallest building.</summary>
    private const float WAY = 8;

    private Vector3 m_Place;

    /// <summary>Runs after the camera has moved.</summary>
    public override int Order => 200;

    protected override void WhenEnabled()
    {
        m_Place = Transform.LocalPosition;
        CastShadows(false);
    }

    protected override void WhenDisabled()
    {
        Transform.LocalPosition = m_Place;
        Transform.LocalScale = Vector3.One;
        CastShadows(true);
    }

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.GetMainCamera() is not { } camera)
            return;
        Transform.LocalPosition = m_Place;
        Vector3 way = camera.Transform.Position - Transform.Position;
        float share = WAY / way.Length();
        Transform.Position += way * share;
        Transform.LocalScale = new Vector3(1 - share);
    }

    /// <summary>The displaced model would cast its shadow in the wrong place.</summary>
    private void CastShadows(bool casts)
    {
        foreach (Renderer renderer in Object.GetAllBelow<Renderer>(inactive: true))
            renderer.CastShadows = casts;
    }
}
