using static Ironvale.Game.BraskColorManager;

namespace Ironvale.Game.UI;

/// <summary>
/// A unit's overhead bar: level, health and armour in the colours of its side. It has the same size at every zoom, and is thin unless it matters now.
/// </summary>
public sealed class HealthBar2 : Behaviour
{
    /// <summary>More pixels than a bar is high with its sign in any window.</summary>
    private const float HIGHEST = 160;

    private const string ARMOR_SCALER = "Healthbar_ArmorDisplayScaler";

    /// <summary>In canvas units: what the level plate adds to the bar on its left.</summary>
    private const float PLATE_WIDTH = 20;

    /// <summary>The fraction of a full bar's width that is on the left of its unit, as its level is there too.</summary>
    private const float PIVOT_WITH_LEVEL = .4f;

    /// <summary>In canvas units, for walls.</summary>
    private const float SMALL_HEIGHT = 11;

    /// <summary>In canvas units: one other bar may be below it. Farther away it would seem to belong to another unit.</summary>
    private const float MOST_LIFT = 24, SMALL_MOST_LIFT = 20;

    /// <summary>Fraction of that for a bar that is fading.</summary>
    private const float RESTING_LIFT = .3f;

    /// <summary>Fraction of its width by which a bar may move aside: its point has to stay above the unit.</summary>
    private const float MOST_ASIDE = .28f;

    /// <summary>In canvas units: how far the point below the bar reaches towards the unit.</summary>
    private const float POINT_HEIGHT = 4;

    /// <summary>In canvas units: the size of that point while the bar is right above the unit, and its length below a thin bar.</summary>
    private const float POINT_WIDTH = 9, POINT_LENGTH = 6, THIN_POINT_LENGTH = 4;

    /// <summary>The same for squads in danger: their bars often lie before a building, and would seem to be its own.</summary>
    private const float CALLING_POINT_WIDTH = 13, CALLING_POINT_LENGTH = 9;

    /// <summary>Canvas units per second.</summary>
    private const float SHIFT_SPEED = 90;

    /// <summary>Fraction of its opacity that a bar gains or loses in a second.</summary>
    private const float FADE_SPEED = 6;

    /// <summary>Canvas units that stay filled while the unit lives.</summary>
    private const float LEAST_FILL = 5;

    /// <summary>Below this fraction of its health, a squad of the player is in danger.</summary>
    public const float ALARMING = .25f;

    /// <summary>In a place that costs more than this, the bar of a squad that calls for help covers others, and stays short.</summary>
    private const float CROWDED = 30;

    /// <summary>Seconds between two looks for the member of the squad above whom it covers the fewest, and how much less that must cost.</summary>
    private const float SECONDS_BETWEEN_LOOKS = 1.5f, CLEARLY_LESS = 30;

    /// <summary>The size of a bar beside a more urgent one, as a fraction.</summary>
    private const float MINOR_SIZE = .7f;

    /// <summary>The size and opacity of the bar of a building that nobody attacks any more, and how fast it changes.</summary>
    private const float IDLE_SIZE = .72f, IDLE_ALPHA = .6f, IDLE_SPEED = 1.5f, WAKE_SPEED = 8;

    /// <summary>The opacity of an enemy's bar while the player's leader, who fights behind that enemy, looks through it, and how fast it changes.</summary>
    private const float VEILED_ALPHA = .25f, VEIL_SPEED = 10;

    /// <summary>The part of the way between a thin bar and a full one in a second.</summary>
    private const float SIZE_SPEED = 4;

    /// <summary>In canvas units, between its end and the middle of a status sign, and the room for that.</summary>
    private const float SIGN_GAP = StatusBadge.RADIUS + 1, STATUS_WIDTH = 2 * StatusBadge.RADIUS + 2;

    /// <summary>In canvas units: what the sign of danger adds to the bar on its left, and at its top.</summary>
    private const float DANGER_WIDTH = 28, DANGER_HEIGHT = 7, SMALL_DANGER_WIDTH = 11, SMALL_DANGER_HEIGHT = 1;

    private readonly MarkPlace m_Place = new();

    /// <summary>Canvas units by which it has given way to others.</summary>
    private Vector2 m_Shift;

    private float m_Alpha = 1;

    /// <summary>0 when other bars, the player's cards or a flyer leave no place for this one.</summary>
    private float m_Room;
    private Unit? m_Unit;
    private bool m_IsSmall, m_IsEnemy;
    private SquadDanger m_Danger;

    /// <summary>Tells whose the bar is, however little is left.</summary>
    private Color m_SideColor;
    private bool m_HasArmor, m_HasLevel;
    private float m_ArmorScalerValue;

    /// <summary>From 0 for a thin bar to 1 for a full one.</summary>
    private float m_Fullness = 1;

    /// <summary>1 beside a more urgent bar.</summary>
    private float m_Minority;

    /// <summary>1 when it has become small and faint.</summary>
    private float m_Idleness;

    /// <summary>1 when it lets the face of the player's leader show through.</summary>
    private float m_Veil;

    /// <summary>When a status sign last needed room.</summary>
    private long m_StatusFrame = -1;

    private double m_NextLook;

    /// <summary>Above any member of the squad, it would cover others.</summary>
    private bool m_IsCrowded;

    [Authored] private Core.UI.UIWorldAnchor m_Anchor = null!;
    [Authored] private Group m_Group = null!;
    [Authored] private Image m_HealthBar = null!;
    [Authored] private LostHealth m_Loss = null!;
    [Authored] private Image? m_ArmorBar;
    [Authored] private Image? m_ArmorMask;
    [Authored] private Image m_LevelBg = null!;
    [Authored] private Text m_LevelText = null!;

    [Authored] private UIColorAnimation? m_EnemyFlash;
    [Authored] private UIColorAnimation? m_HealthFlash;
    [Authored] private UIColorAnimationHandler? m_FlashHandler;

    /// <summary>The rim, and the missing health within it: tinted, as a black bar would seem to belong to nobody alive.</summary>
    [Authored] private Image m_Plate = null!;

    /// <summary>Shows whose the bar is.</summary>
    [Authored] private Image m_Point = null!;

    [Authored] private Color m_EnemyPlate = Color.White;
    [Authored] private Color m_AllyPlate = Color.White;

    /// <summary>What is left of a squad that calls for help lights up in it again and again.</summary>
    [Authored] private Color m_WeakHealth = Color.White;

    /// <summary>White, and on the rim while little of the squad is left.</summary>
    [Authored] private SceneObject m_Frame = null!;

    /// <summary>In place of the level, on the bars of weak squads.</summary>
    [Authored] private DangerSign m_Sign = null!;

    /// <summary>Of the bars that matter now, of all others, and of those of walls, which larger ones would hide.</summary>
    [Authored] private Vector2 m_FullSize = new(58, 15), m_ThinSize = new(44, 10), m_SmallSize = new(34, 10);

    /// <summary>Of the bars of squads that call for help where a larger one would cover others.</summary>
    [Authored] private Vector2 m_ShortSize = new(34, 11);

    /// <summary>After its anchor has placed it.</summary>
    public override int Order => 310;

    public float Alpha
    {
        get => m_Alpha;
        set
        {
            m_Alpha = value;
            UpdateAlpha();
        }
    }

    /// <summary>Whether it is thin, as others matter more.</summary>
    public bool IsResting { get; set; }

    /// <summary>Whether nobody has attacked its building for a while.</summary>
    public bool IsIdle { get; set; }

    public BarRank Rank
    {
        get => m_Place.Rank;
        set => m_Place.Rank = value;
    }

    public bool IsShown => Object.Active && m_Group.Alpha > 0;

    /// <summary>Who carries it.</summary>
    public Unit? Owner => m_Unit.Exists() ? m_Unit : null;

    /// <summary>The middle of the place for a status sign beside it, in pixels from the point to which it is anchored.</summary>
    public Vector2 SignPlace
    {
        get
        {
            float end = m_Place.IsSignLeft ? -Rect.Pivot.X * Rect.Size.X - Plate : (1 - Rect.Pivot.X) * Rect.Size.X;
            Vector2 place = new(end * Rect.LocalScale.X + (m_Place.IsSignLeft ? -SIGN_GAP : SIGN_GAP), POINT_HEIGHT + Rect.Size.Y * Rect.LocalScale.Y / 2);
            return (m_Shift + place) * (Rect.Canvas?.ScaleFactor ?? 1);
        }
    }

    private RectTransform Rect => (RectTransform)Transform;

    private bool IsCalling => m_Danger == SquadDanger.Calling;

    private bool IsWeak => m_Danger != SquadDanger.None;

    /// <summary>What the sign of danger adds to the bar at its top, in canvas units.</summary>
    private float SignHeight => IsCalling ? DANGER_HEIGHT : IsWeak ? SMALL_DANGER_HEIGHT : 0;

    /// <summary>What the level or the sign of danger adds to the bar on its left, in canvas units.</summary>
    private float Plate => IsCalling ? DANGER_WIDTH : IsWeak ? SMALL_DANGER_WIDTH : m_LevelBg.Object.Active ? PLATE_WIDTH : 0;

    /// <param name="unit">Carries the bar.</param>
    /// <param name="level">Null to show none.</param>
    public void Setup(Unit unit, int? level)
    {
        m_Unit = m_Place.Owner = unit;
        SetPercents(1, 0);
        m_HasLevel = level != null && unit.GetTunableHandle().Instances <= 1;
        if (!m_HasLevel)
            HideLevel();
        m_LevelText.Value = $"{level}";
        m_ArmorScalerValue = DBManager.Tables.Globals.GetFloat(ARMOR_SCALER);
        UpdateHealthColor(unit.GetAllegiance().GetCurrentTeam() == Team.Defender);
        m_Anchor.Anchor(unit.GetRootTransform(), Vector3.Zero);
    }

    /// <summary>Another member of the squad carries it from now on. It fades in there: on its way, it would seem to belong to others.</summary>
    public void PassTo(Unit heir)
    {
        m_Room = 0;
        m_Unit = m_Place.Owner = heir;
        m_Anchor.Anchor(heir.GetRootTransform(), Vector3.Zero);
    }

    /// <param name="offset">Metres from the unit's foot.</param>
    public void SetOffset(Vector3 offset) => m_Anchor.WorldOffset = offset;

    public void Shrink()
    {
        m_IsSmall = true;
        Rank = BarRank.Wall;
        m_Point.Object.Active = false;
        m_HasLevel = false;
        HideLevel();
        Rect.SizeDelta = m_SmallSize;
    }

    public void SetPercents(float health, float armor)
    {
        float least = health > 0 ? LEAST_FILL / m_HealthBar.Rect.Size.X : 0;
        m_HealthBar.Amount = MathF.Max(health + (armor * (1 - m_ArmorScalerValue)), least);
        m_Loss.Follow(m_HealthBar.Amount);
        if (m_ArmorBar == null)
            return;
        bool hasArmor = !Core.Util.Approximately(armor, 0);
        if (hasArmor && !m_HasArmor)
            m_ArmorBar.Amount = 1 - m_HealthBar.Amount;
        m_HasArmor = m_ArmorBar.Object.Active = hasArmor;
        m_ArmorMask?.Amount = hasArmor ? health + armor : 0;
    }

    /// <summary>Takes over from the bar of another member of the squad, which has shown what was lost.</summary>
    public void Continue(float health, float armor)
    {
        SetPercents(health, armor);
        m_Loss.Forget();
    }

    /// <param name="danger">Of the squad that the bar stands for.</param>
    public void SetDanger(SquadDanger danger)
    {
        if (m_IsEnemy)
            danger = SquadDanger.None;
        if (danger == m_Danger)
            return;
        m_Danger = danger;
        m_IsCrowded = false;
        m_NextLook = 0;
        m_Frame.Active = IsWeak;
        if (IsCalling)
            WorldUIManager.Get()?.AddToFront(Transform);
        else
            WorldUIManager.Get()?.Add(Transform);
        Fit();
        UpdateHealthColor(m_IsEnemy);
    }

    public void UpdateHealthColor(bool isEnemy)
    {
        m_IsEnemy = isEnemy;
        if (isEnemy)
            SetDanger(SquadDanger.None);
        m_FlashHandler?.SetAnimation(isEnemy ? m_EnemyFlash : m_HealthFlash);
        BraskColorManager palette = BraskColorManager.Get()!;
        m_HealthBar.Color = m_SideColor = palette.GetColor(isEnemy ? BraskColors.EnemyHealthBar : BraskColors.AllyHealthBar);
        m_Plate.Color = m_Point.Color = isEnemy ? m_EnemyPlate : m_AllyPlate;
        m_LevelBg.Color = palette.GetColor(isEnemy ? BraskColors.EnemyLevelBar : BraskColors.AllyHealthBar);
    }

    public void Flash() => m_FlashHandler?.PlayAnimation();

    /// <summary>Keeps room for a status sign beside it. Call it every frame while there is one.</summary>
    public void KeepSignRoom() => m_StatusFrame = Time.FrameCount;

    protected override void WhenEnabled() => MarkLayout.Add(m_Place);

    protected override void WhenDisabled()
    {
        MarkLayout.Remove(m_Place);
        m_Room = 0;
    }

    protected override void AfterFrame()
    {
        m_Sign.Show(m_Danger, Rect.LocalScale.X);
        if (IsCalling)
            m_HealthBar.Color = Color.Lerp(m_SideColor, m_WeakHealth, EndangeredSquad.Glow);

        float scale = Rect.Canvas?.ScaleFactor ?? 1;
        UpdateSize();
        BarCover.Update();
        ChooseBearer();
        KeepApart(scale);
        KeepClear();
    }

    private void UpdateSize()
    {
        m_Minority = Maths.MoveTowards(m_Minority, m_Place.IsMinor ? 1 : 0, SIZE_SPEED * Time.RealStep);
        m_Idleness = Maths.MoveTowards(m_Idleness, IsIdle ? 1 : 0, (IsIdle ? IDLE_SPEED : WAKE_SPEED) * Time.RealStep);
        Rect.LocalScale = Vector3.One * MathF.Min(Maths.Lerp(1, MINOR_SIZE, m_Minority), Maths.Lerp(1, IDLE_SIZE, m_Idleness));
        bool isFull = !m_Place.IsMinor && (IsCalling ? !m_IsCrowded : !IsResting);
        float fullness = Maths.MoveTowards(m_Fullness, isFull ? 1 : 0, SIZE_SPEED * Time.RealStep);
        if (m_IsSmall || fullness == m_Fullness)
            return;

        m_Fullness = fullness;
        Fit();
    }

    private void UpdateAlpha() => m_Group.Alpha =
        MathF.Min(m_Alpha * m_Room * Maths.Lerp(1, IDLE_ALPHA, m_Idleness), 1) * Maths.Lerp(1, VEILED_ALPHA, m_Veil);

    /// <summary>On a thin bar, the level could not be read.</summary>
    private void Fit()
    {
        m_LevelBg.Object.Active = m_HasLevel && m_Fullness >= 1 && !IsWeak;
        Rect.SizeDelta = Vector2.Lerp(IsCalling ? m_ShortSize : m_ThinSize, m_FullSize, m_Fullness);
        Rect.Pivot = Rect.Pivot with { X = IsWeak ? PIVOT_WITH_LEVEL : Maths.Lerp(.5f, PIVOT_WITH_LEVEL, m_HasLevel ? m_Fullness : 0) };
    }

    /// <summary>The bar of a squad in danger is above the member where it covers the fewest others.</summary>
    private void ChooseBearer()
    {
        if (!IsCalling || Time.RealNow < m_NextLook || Owner is not { } owner)
            return;
        m_NextLook = Time.RealNow + SECONDS_BETWEEN_LOOKS;
        float least = MarkLayout.RateAbove(m_Place, owner);
        if (SquadHealth.Find(owner) is { } squad)
            least = squad.PassOn(member => MarkLayout.RateAbove(m_Place, member), CLEARLY_LESS);
        m_IsCrowded |= least > CROWDED;
    }

    private void HideLevel()
    {
        m_LevelBg.Object.Active = false;
        Rect.Pivot = Rect.Pivot with { X = .5f };
    }

    private void KeepApart(float scale)
    {
        float plate = Plate;
        Vector2 place = m_Anchor.ScreenPosition, size = new Vector2(Rect.Size.X + plate, Rect.Size.Y) * scale;
        float lift = (m_IsSmall ? SMALL_MOST_LIFT : MOST_LIFT) * (m_Alpha < 1 ? RESTING_LIFT : 1);
        m_Place.Home = new Rect(place.X - ((Rect.Size.X * Rect.Pivot.X) + plate) * scale, place.Y, size.X, size.Y + SignHeight * scale);
        m_Place.Reach = new Vector2(m_IsSmall ? 0 : MOST_ASIDE * Rect.Size.X, lift) * scale;
        m_Place.SignWidth = m_StatusFrame == Time.FrameCount ? STATUS_WIDTH * scale : 0;
        m_Place.IsWanted = m_Alpha > 0 && m_Place.Home.Overlaps(new Rect(0, 0, Display.Width, Display.Height)) && !BarCover.Hides(m_Place.Home)
            && !IsOwnerHidden();
        MarkLayout.Update(scale);
        Vector2 way = m_Place.Way / scale - m_Shift;

        // Nobody sees how it gets there.
        if (m_Place.HasRoom)
            m_Shift += m_Room <= 0 ? way : way * MathF.Min(SHIFT_SPEED * Time.RealStep / MathF.Max(way.Length(), Core.Util.EPSILON), 1);
        bool isVeiled = m_IsEnemy && MarkObstacles.IsOnOwnLeader(m_Place.Home.Move(m_Shift * scale));
        m_Veil = Maths.MoveTowards(m_Veil, isVeiled ? 1 : 0, VEIL_SPEED * Time.RealStep);
        m_Room = Maths.MoveTowards(m_Room, m_Place.HasRoom ? 1 : 0, FADE_SPEED * Time.RealStep);
        UpdateAlpha();
        Rect.AnchoredPosition += m_Shift + new Vector2(0, m_IsSmall ? 0 : POINT_HEIGHT);
        PlacePoint();
    }

    /// <summary>Above the cards, the bar of somebody behind them would seem to belong to one of these.</summary>
    private bool IsOwnerHidden() => Owner is { } owner && Camera.Main is { } camera && BarCover.IsHidden(MarkObstacles.GetBody(owner, camera));

    /// <summary>The point reaches down to the unit from wherever the bar has gone, or it would seem to belong to a neighbour.</summary>
    private void PlacePoint()
    {
        float width = IsCalling ? CALLING_POINT_WIDTH : POINT_WIDTH, most = (Rect.Size.X - width) / 2, lift = MathF.Max(m_Shift.Y, 0);
        float x = Math.Clamp((Rect.Pivot.X - .5f) * Rect.Size.X - m_Shift.X, -most, most);
        float length = IsCalling ? CALLING_POINT_LENGTH : Maths.Lerp(THIN_POINT_LENGTH, POINT_LENGTH, m_Fullness);
        m_Point.Rect.AnchoredPosition = m_Point.Rect.AnchoredPosition with { X = x };
        m_Point.Rect.SizeDelta = new Vector2(width, length + lift);
    }

    /// <summary>Moves out from under the panels at the top. A unit that is behind them itself has no bar.</summary>
    private void KeepClear()
    {
        if (m_Anchor.ScreenPosition.Y < BarCover.Bottom - HIGHEST)
            return;
        Rect bar = Rect.ScreenRect;
        float scale = bar.Height / Rect.Size.Y, overlap = BarCover.GetOverlap(bar with { Height = bar.Height + SignHeight * scale });
        if (overlap <= 0)
            return;
        if (m_Anchor.Parent.Exists() && Camera.Main?.ToScreen(m_Anchor.Parent.Position).Y < bar.Y - overlap)
            Rect.AnchoredPosition -= new Vector2(0, overlap / scale);
        else
            m_Group.Alpha = 0;
    }
}
