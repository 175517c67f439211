namespace Ironvale.Game;

/// <summary>
/// Shows a model in front of whatever hides it: it comes towards the camera and shrinks as much, so that it looks as before.
/// </summary>
internal sealed class InFront : Behaviour
{
    /// <summary>Metres; as much as the highest building can hide.</summary>
    private const float WAY = 8;

    private Vector3 m_Place;

    /// <summary>The camera has moved by then.</summary>
    public override int Order => 200;

    protected override void WhenEnabled()
    {
        m_Place = Transform.LocalPosition;
        CastShadows(false);
    }

    protected override void WhenDisabled()
    {
        (Transform.LocalPosition, Transform.LocalScale) = (m_Place, Vector3.One);
        CastShadows(true);
    }

    protected override void AfterFrame()
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return;
        Transform.LocalPosition = m_Place;
        Vector3 way = camera.Transform.Position - Transform.Position;
        float share = WAY / way.Length();
        Transform.Position += way * share;
        Transform.LocalScale = new Vector3(1 - share);
    }

    /// <summary>It would lie where the model only seems not to be.</summary>
    private void CastShadows(bool casts)
    {
        foreach (SkinnedRenderer renderer in Object.GetAllBelow<SkinnedRenderer>(inactive: true))
            renderer.CastShadows = casts;
    }
}
