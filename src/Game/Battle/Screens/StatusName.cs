namespace Ironvale.Game.UI;

/// <summary>
/// Names a status when its sign appears, or as soon as there is room: a plate fades in beside that, blue if the status is good for the player and red
/// if it is bad. It fades out with the sign, after some seconds, or when somebody else comes there. A status that has just been named needs no other
/// plate. It always touches its sign.
/// </summary>
public sealed class StatusName : Behaviour
{
    private const float SECONDS = 3.5f, FADE_SECONDS = .18f;

    /// <summary>In canvas units: as far it slides out from behind the sign. Letters that grow can't be read.</summary>
    private const float SLIDE = 8;

    /// <summary>For so long, players remember what a sign means.</summary>
    private const float SECONDS_KNOWN = 8;

    /// <summary>In canvas units: about as large as a plate with an average word.</summary>
    private static readonly Vector2 s_Size = new(92, 22);

    /// <summary>In canvas units: what stays free around it, and how far it may reach into the room that its owner's bar keeps for the sign.</summary>
    private const float GAP = 8, OVERLAP = 3;

    private const float SECONDS_BETWEEN_LOOKS = .1f;

    /// <summary>For so long, it waits for room.</summary>
    private const float PATIENCE = 3;

    private float m_Seconds = SECONDS;

    /// <summary>Null once it is open.</summary>
    private float? m_Patience = PATIENCE;
    private string m_Key = "";
    private double m_NextLook;
    private StatusSign m_Sign = null!;
    private bool m_IsLeft;

    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Plate = null!;
    [Authored] private Text m_Text = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Color m_Good = Color.White, m_Bad = Color.White;

    /// <summary>After its sign has been placed.</summary>
    public override int Order => 310;

    public static void Show(Template? template, string key, bool helps, Unit unit)
    {
        if (key.Length == 0 || !template.Exists() || Host.Options.Headless || WorldUIManager.Get() is not { } layer
            || IsKnown(key) || StatusSign.Find(unit) is not { } sign)
        {
            return;
        }

        StatusName name = World.Copy(template).Get<StatusName>()!;
        layer.Add(name.Transform);
        (name.m_Key, name.m_Sign, name.m_Group.Alpha) = (key, sign, 0);
        name.m_Text.Value = LocUtil.Localize(key);
        name.m_Plate.Color = FXBadge.IsGood(unit, helps) ? name.m_Good : name.m_Bad;
        name.AfterFrame();
    }

    protected override void AfterFrame()
    {
        if (m_Patience is { } patience && !Open(patience))
            return;
        m_Seconds -= Time.RealStep;
        if (m_Seconds <= 0 || m_Sign.Middle is not { } middle || Camera.Main is not { } camera)
        {
            World.Destroy(Object);
            return;
        }

        float scale = ((RectTransform)Transform).Canvas?.ScaleFactor ?? 1;
        if (Time.RealNow >= m_NextLook)
        {
            m_NextLook = Time.RealNow + SECONDS_BETWEEN_LOOKS;
            if (!IsFree(m_Sign, middle, m_IsLeft, camera, scale))
                m_Seconds = MathF.Min(m_Seconds, FADE_SECONDS);
        }

        m_Group.Alpha = Maths.Clamp01(MathF.Min(m_Seconds, SECONDS - m_Seconds) / FADE_SECONDS);
        float way = StatusBadge.RADIUS - SLIDE * (1 - m_Group.Alpha);
        m_Anchor.ScreenOffset = new Vector2(m_IsLeft ? -way : way, 0);
        m_Anchor.Anchor(middle);
    }

    private static bool IsKnown(string key) => Time.Now < UnitManager.Get()?.Memory.NamedStatuses.GetValueOrDefault(key, double.MinValue);

    /// <returns>Whether there is room for it now.</returns>
    private bool Open(float patience)
    {
        m_Patience = patience - Time.RealStep;
        if (m_Patience <= 0 || IsKnown(m_Key))
            World.Destroy(Object);
        else if (Time.RealNow >= m_NextLook && m_Sign.Middle is { } middle && Camera.Main is { } camera)
            FindRoom(middle, camera, ((RectTransform)Transform).Canvas?.ScaleFactor ?? 1);
        return m_Patience == null;
    }

    private void FindRoom(Vector3 middle, Camera camera, float scale)
    {
        m_NextLook = Time.RealNow + SECONDS_BETWEEN_LOOKS;
        m_IsLeft = !IsFree(m_Sign, middle, isLeft: false, camera, scale);
        if ((m_IsLeft && !IsFree(m_Sign, middle, m_IsLeft, camera, scale))
            || MarkLayout.FindWay(GetPlace(middle, m_IsLeft, camera, scale), Vector2.Zero, m_Sign.Bearer, SECONDS) == null)
        {
            return;
        }

        m_Patience = null;
        UnitManager.Get()?.Memory.NamedStatuses[m_Key] = Time.Now + SECONDS_KNOWN;
        ((RectTransform)m_Plate.Transform).Pivot = new Vector2(m_IsLeft ? 1 : 0, .5f);
    }

    /// <param name="scale">Pixels of a canvas unit.</param>
    private static Rect GetPlace(Vector3 middle, bool isLeft, Camera camera, float scale)
    {
        Vector3 seen = camera.ToScreen(middle);
        Vector2 size = s_Size * scale;
        float radius = StatusBadge.RADIUS * scale;
        return new Rect(isLeft ? seen.X - radius - size.X : seen.X + radius, seen.Y - size.Y / 2, size.X, size.Y);
    }

    /// <returns>False where the plate would be cut off, among others or on somebody. The sign alone is enough then.</returns>
    private static bool IsFree(StatusSign sign, Vector3 middle, bool isLeft, Camera camera, float scale)
    {
        Rect place = GetPlace(middle, isLeft, camera, scale);
        return !BarCover.IsHidden(place) && !MarkLayout.IsTaken(place.Grow(-OVERLAP * scale)) && !MarkLayout.IsTaken(place.Grow(GAP * scale), sign.Bearer)
            && !MarkObstacles.IsOnFigure(place, sign.Bearer);
    }
}
