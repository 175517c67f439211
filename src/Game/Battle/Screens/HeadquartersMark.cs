namespace Ironvale.Game.UI;

/// <summary>
/// Floats over the headquarters until their health bar does: many buildings look as important. It makes room for people and their bars. While the
/// player can't see them, it points there from the edge of the view, with their health.
/// </summary>
public sealed class HeadquartersMark : Behaviour
{
    /// <summary>Metres above the roof.</summary>
    private const float HEIGHT = .5f;

    private const float FADE_SECONDS = .4f;

    /// <summary>
    /// Pixels between the star and the next bar, and the seconds for which there has to be room before it returns. Where bars are, the army has
    /// arrived, and the star would only add to them.
    /// </summary>
    private const float GAP = 36, SECONDS_FREE = 1.5f;

    private readonly ViewPointer m_Arrow = new();
    private Unit m_Headquarters = null!;

    /// <summary>Until then, the star leaves its place to others.</summary>
    private double m_NextStar;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private SceneObject m_Star = null!;
    [Authored] private Group m_Pointer = null!;
    [Authored] private RectTransform m_Plate = null!;
    [Authored] private Image m_Health = null!;

    /// <summary>After its anchor has placed it.</summary>
    public override int Order => 310;

    public void Mark(Unit headquarters)
    {
        m_Headquarters = headquarters;
        WorldUIManager.Get()?.Add(Transform);
        m_Anchor.WorldOffset = new Vector3(0, headquarters.GetExtents().Y + HEIGHT, 0);
        m_Anchor.Anchor(headquarters.GetRootTransform(), Vector3.Zero);
    }

    protected override void AfterFrame()
    {
        if (!m_Headquarters.Exists() || m_Headquarters.GetHealth().IsDead() || VictoryConditions.IsDecided())
        {
            World.Destroy(Object);
            return;
        }

        if (TopDownCameraManager.Get() is not { } view || TopDownCameraManager.GetMainCamera() is not { } camera)
            return;
        m_Pointer.Alpha = Maths.MoveTowards(m_Pointer.Alpha, IsOutOfSight() ? 1 : 0, Time.RealStep / FADE_SECONDS);
        m_Pointer.Object.Active = m_Pointer.Alpha > 0;
        m_Star.Active = !m_Pointer.Object.Active && HasRoomForStar() && m_Headquarters.GetUI()?.FindSignPlace(camera) == null;
        if (m_Pointer.Object.Active)
        {
            Point(camera, view.FreeView);
            return;
        }

        m_Arrow.Leave();
        Transform.LocalRotation = Quaternion.Identity;
    }

    protected override void WhenDestroyed() => m_Arrow.Leave();

    private bool IsOutOfSight()
    {
        Vector3 place = m_Headquarters.GetPosition(), roof = place + Vector3.UnitY * m_Headquarters.GetExtents().Y;
        return BattleTimer.IsBattleStarted() && !TopDownCameraManager.IsInFreeView(place) && !TopDownCameraManager.IsInFreeView(roof);
    }

    private bool HasRoomForStar()
    {
        Rect star = ((RectTransform)m_Star.Transform).ScreenRect;
        if (MarkLayout.IsTaken(star.Grow(GAP)) || MarkObstacles.IsOnFigure(star))
            m_NextStar = Time.Now + SECONDS_FREE;
        return Time.Now >= m_NextStar;
    }

    private void Point(Camera camera, Rect freeView)
    {
        m_Health.Amount = m_Headquarters.GetHealth().GetPercentage();
        Vector3 seen = camera.ToScreen(m_Headquarters.GetPosition());
        m_Arrow.Point((RectTransform)Transform, m_Plate, new Vector2(seen.X, seen.Y), freeView);
    }
}
