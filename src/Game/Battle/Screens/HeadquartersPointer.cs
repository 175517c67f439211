namespace Ironvale.Game.UI;

/// <summary>While the player can't see the headquarters, a badge with their picture points there from the edge of the window.</summary>
public sealed class HeadquartersPointer : Behaviour
{
    private const float FADE_SECONDS = .4f;

    /// <summary>The fraction of the headquarters without which one overlooks them.</summary>
    private const float MOSTLY_HIDDEN = .65f;

    /// <summary>The fraction that must be seen above the cards: what stands between them looks like a part of their row.</summary>
    private const float CLEARLY_SEEN = .3f;

    private readonly ViewPointer m_Pointer = new() { Sinks = true };
    private Unit? m_Headquarters;

    [Authored] private Group m_Badge = null!;
    [Authored] private RectTransform m_Face = null!;
    [Authored] private Image m_Portrait = null!;

    /// <summary>After the camera has moved.</summary>
    public override int Order => 300;

    public static bool IsNeeded(Unit headquarters)
    {
        if (!BattleTimer.IsBattleStarted() || Camera.Main is not { } camera)
            return false;
        Rect body = MarkObstacles.GetBody(headquarters, camera);
        return BarCover.IsHidden(body, MOSTLY_HIDDEN)
            || MarkObstacles.GetShare(body, new Rect(0, BarCover.HandTop, Display.Width, Display.Height - BarCover.HandTop)) < CLEARLY_SEEN;
    }

    public void Follow(Unit headquarters) => m_Headquarters = headquarters;

    protected override void AfterFrame()
    {
        if (TopDownCameraManager.Get() is not { } view || TopDownCameraManager.GetMainCamera() is not { } camera)
            return;
        bool isStanding = m_Headquarters.Exists() && !m_Headquarters.GetHealth().IsDead() && !VictoryConditions.IsDecided();
        m_Badge.Alpha = Maths.MoveTowards(m_Badge.Alpha, isStanding && IsNeeded(m_Headquarters!) ? 1 : 0, Time.RealStep / FADE_SECONDS);
        m_Badge.Object.Active = m_Badge.Alpha > 0;
        if (!isStanding || !m_Badge.Object.Active)
        {
            m_Pointer.Leave();
            return;
        }

        m_Portrait.Sprite ??= SpriteLoader.GetDefender(m_Headquarters!.GetData().m_Name);
        m_Portrait.Enabled = m_Portrait.Sprite != null;
        Vector3 seen = camera.ToScreen(m_Headquarters!.GetPosition());
        m_Pointer.Point((RectTransform)Transform, m_Face, new Vector2(seen.X, seen.Y), view.FreeView);
    }

    protected override void WhenDisabled() => m_Pointer.Leave();
}
