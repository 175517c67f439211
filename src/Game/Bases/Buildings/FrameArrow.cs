using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Draws an arrow of the selected building at the edge of the rectangle around it, in front of everything and always of the same size.
/// </summary>
internal sealed class FrameArrow : Behaviour
{
    /// <summary>Metres from the camera; nearer than any building.</summary>
    private const float DISTANCE = 12;

    /// <summary>From the frame's edge to the arrow's centre, in canvas units, so that the name above stays free.</summary>
    private const float INSET = 17;

    /// <summary>Height in canvas units.</summary>
    [Authored] private float m_Size = 28;

    /// <summary>Points down at the roof, which it touches, instead of outwards from a corner.</summary>
    [Authored] private bool m_PointsDown;

    /// <summary>After the frame.</summary>
    public override int Order => 400;

    protected override void WhenEnabled()
    {
        // Hidden until there is a frame.
        Transform.LocalScale = Vector3.Zero;
        foreach (Renderer renderer in Object.GetAllBelow<Renderer>(inactive: true))
            renderer.CastShadows = false;
    }

    protected override void AfterFrame()
    {
        BuildingContextScreen? screen = ScreenManager.Get().GetScreen<BuildingContextScreen>(ScreenType.BuildingContext);
        if (screen?.Building == null || screen.Frame?.Outline is not { Canvas: { } canvas } outline || BraskUtil.GetMainCamera() is not { } camera)
            return;

        Vector2 way = m_PointsDown ? -Vector2.UnitY : FindCorner(camera);
        Rect frame = outline.ScreenRect;
        float inset = INSET * canvas.ScaleFactor;
        Vector2 place = m_PointsDown
            ? new Vector2(frame.Center.X, MathF.Min(camera.ToScreen(screen.Frame.Roof).Y, frame.Top - inset))
            : frame.Center + way * ((frame.Size / 2) - new Vector2(inset));
        Vector3 middle = camera.ToWorld(new Vector3(place, DISTANCE));
        float pixel = Vector3.Distance(camera.ToWorld(new Vector3(place + Vector2.UnitY, DISTANCE)), middle);
        Transform.Position = middle;
        Transform.Rotation = camera.Transform.Rotation * Maths.AngleAxis(MathF.Atan2(-way.X, way.Y) * 180 / MathF.PI, Vector3.UnitZ);
        Transform.LocalScale = new Vector3(m_Size * canvas.ScaleFactor * pixel);
    }

    /// <summary>The corner in which the arrow's side of the building lies: (1, 1) is the upper right one.</summary>
    private Vector2 FindCorner(Camera camera)
    {
        Transform side = Transform.Parent ?? Transform;
        Vector3 from = camera.ToScreen(side.Position), to = camera.ToScreen(side.Position + side.Forward);
        return new Vector2(to.X < from.X ? -1 : 1, to.Y < from.Y ? -1 : 1);
    }
}
