namespace Ironvale.Game.UI;

/// <summary>
/// Names a status when its sign appears: a plate fades in beside that, green if the status helps and red if it harms. It fades out with the sign,
/// after some seconds, or when somebody else comes there. A status that has just been named needs no other plate. It always touches its sign.
/// </summary>
public sealed class StatusName : Behaviour
{
    private const float SECONDS = 3.5f, FADE_SECONDS = .18f;

    /// <summary>In canvas units: as far it slides out from behind the sign. Letters that grow can't be read.</summary>
    private const float SLIDE = 8;

    /// <summary>For so long, players remember what a sign means.</summary>
    private const float SECONDS_KNOWN = 8;

    /// <summary>When the sign of a spell's place has come down.</summary>
    private const float POSTING_SECONDS = .5f;

    /// <summary>In canvas units: about as large as a plate with an average word, and from the middle of the sign to it.</summary>
    private static readonly Vector2 s_Size = new(92, 22);
    private const float SIGN = 20;

    /// <summary>In canvas units: what stays free around it.</summary>
    private const float GAP = 14;

    private const float SECONDS_BETWEEN_LOOKS = .1f;

    private float m_Seconds = SECONDS;
    private double m_NextLook;
    private Unit m_Unit = null!;
    private StatusSign m_Sign = null!;

    [Authored] private Group m_Group = null!;
    [Authored] private Image m_Plate = null!;
    [Authored] private Text m_Text = null!;
    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Color m_Helping = Color.White, m_Harming = Color.White;

    public static void Show(Template? template, string key, bool helps, Unit unit)
    {
        if (key.Length == 0 || !template.Exists() || Host.Options.Headless || WorldUIManager.Get() is not { } layer || Camera.Main is not { } camera
            || UnitManager.Get()?.Memory.NamedStatuses is not { } named || Time.Now < named.GetValueOrDefault(key, double.MinValue)
            || StatusSign.Find(unit) is not { Middle: { } middle } sign)
        {
            return;
        }

        float scale = layer.Transform is RectTransform { Canvas: { } canvas } ? canvas.ScaleFactor : 1;
        Rect place = GetPlace(camera.ToScreen(middle), scale);
        if (!IsFree(place, scale, sign, unit) || MarkLayout.FindWay(place, Vector2.Zero, null, SECONDS) == null)
            return;
        named[key] = Time.Now + SECONDS_KNOWN;
        StatusName name = World.Copy(template).Get<StatusName>()!;
        layer.Add(name.Transform);
        (name.m_Sign, name.m_Unit) = (sign, unit);
        name.m_Text.Value = LocUtil.Localize(key);
        name.m_Plate.Color = helps ? name.m_Helping : name.m_Harming;
        name.m_Seconds += sign.IsPosted ? POSTING_SECONDS : 0;
        name.EachFrame();
    }

    protected override void EachFrame()
    {
        m_Seconds -= Time.RealStep;
        if (m_Seconds <= 0 || m_Sign.Middle is not { } middle)
        {
            World.Destroy(Object);
            return;
        }

        if (Time.RealNow >= m_NextLook && Camera.Main is { } camera)
        {
            m_NextLook = Time.RealNow + SECONDS_BETWEEN_LOOKS;
            float scale = ((RectTransform)Transform).Canvas?.ScaleFactor ?? 1;
            if (!IsFree(GetPlace(camera.ToScreen(middle), scale), scale, m_Sign, m_Unit))
                m_Seconds = MathF.Min(m_Seconds, FADE_SECONDS);
        }

        m_Group.Alpha = Maths.Clamp01(MathF.Min(m_Seconds, SECONDS - m_Seconds) / FADE_SECONDS);
        m_Anchor.ScreenOffset = new Vector2(SIGN - SLIDE * (1 - m_Group.Alpha), 0);
        m_Anchor.Anchor(middle);
    }

    /// <param name="sign">The middle of the sign, in pixels.</param>
    /// <param name="scale">Pixels of a canvas unit.</param>
    private static Rect GetPlace(Vector3 sign, float scale) =>
        new(sign.X + SIGN * scale, sign.Y - s_Size.Y * scale / 2, s_Size.X * scale, s_Size.Y * scale);

    /// <returns>
    /// False where the plate would be cut off or among others, or where somebody else would seem to have the status or hide its sign. The sign alone
    /// is enough then.
    /// </returns>
    private static bool IsFree(Rect place, float scale, StatusSign sign, Unit unit)
    {
        float width = 2 * SIGN * scale;
        Rect withSign = place with { X = place.X - width, Width = place.Width + width };
        return !BarCover.IsHidden(place) && !MarkLayout.IsTaken(place.Grow(GAP * scale), unit)
            && !MarkObstacles.IsOnFigure(withSign.Grow(GAP * scale), sign.IsPosted ? null : unit);
    }
}
