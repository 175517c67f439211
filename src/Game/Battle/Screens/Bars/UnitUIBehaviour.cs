using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Builds a unit's overhead bar when the unit or its squad is first hurt, keeps it up to date and removes it shortly after death. A squad has
/// one bar, which passes on when the member falls that carries it. That of the headquarters is <see cref="HeadquartersBar"/>. Soldiers also stand
/// in a ring in the colour of their side; in a crowd, it has a light rim. That of a flyer lies around its shadow: straight below it, it would seem
/// to be somebody else's. Enemy flyers have none: apart from them, a red ring would look like the warning of a shell.
/// </summary>
public sealed class UnitUIBehaviour : Behaviour
{
    private const float DEATH_SECONDS = .5f, FADE_SECONDS = .5f;

    /// <summary>The beaten fly up through their bars.</summary>
    private const float DEATH_FADE_SECONDS = .1f;

    /// <summary>Seen from above, the far edge of a flyer's wide roof or rotor is higher than its middle: metres for each metre of its width.</summary>
    private const float ROOF_SHARE = .25f;

    /// <summary>
    /// From how many soldiers on the field on the player's rings get fainter, from how many on they are faintest, and how faint that is. They would
    /// hide the ground on which a large army fights, and those who matter.
    /// </summary>
    private const float FEW = 10, MANY = 26, FAINTEST_RING = .85f;

    /// <summary>From how many soldiers on the rings get larger and their rims appear, and from how many on they have reached the most.</summary>
    private const float RIMS_FROM = 5, RIMS_TO = 14;

    /// <summary>What is added to such a ring, as a fraction of its size, and how much larger its rim is.</summary>
    private const float RING_GROWTH = .15f, RIM_SIZE = 1.12f;

    /// <summary>The same factor for the golden wreath around a leader's ring, by which one finds the leader among uniforms of the same colours.</summary>
    private const float WREATH_SIZE = 1.17f;

    /// <summary>How faint the rings of machines are, which are large enough to outshine those of people.</summary>
    private const float MACHINE_RING = .52f;

    /// <summary>The same for all whom others send out for the player: there is no card that commands them.</summary>
    private const float QUIET_RING = .3f;

    /// <summary>The same for flyers, which are seen apart from their ring, and how much larger it is, to hold the shadow of their wings.</summary>
    private const float FLYER_RING = .75f, SHADOW_SIZE = 1.35f;

    /// <summary>Metres by which the rings of enemies are closer to the camera than the ground, so that floors of buildings don't hide them.</summary>
    private const float ENEMY_LIFT = .4f;

    /// <summary>A wall needs a bar only below this share of its health.</summary>
    private const float BADLY_HURT = .35f;

    /// <summary>Above this share of their health, the player's soldiers need no bar. Below it, it stays for so many seconds after a blow.</summary>
    private const float WEARY = .7f, SECONDS_AFTER_BLOW = 4;

    /// <summary>As <see cref="WEARY"/>, for other soldiers, and for buildings that only a few attack.</summary>
    private const float HURT = .5f, HALF_DOWN = .5f;

    /// <summary>As <see cref="WEARY"/>, for defences: from here on they smoke, and would seem destroyed if their bars didn't stay.</summary>
    private const float SMOKING = .75f;

    /// <summary>So long after the last blow, the bar of a building becomes small and faint if nobody aims at it.</summary>
    private const float SECONDS_TO_IDLE = 4;

    public Template? m_HealthBarPrefab;

    /// <summary>Metres between the top of the unit and its bar.</summary>
    public float m_OffsetScale = 1;

    public bool m_OffUntilAttacked = true;

    /// <summary>Null for buildings.</summary>
    public Template? m_RingPrefab;

    /// <summary>Replaces it for leaders.</summary>
    public Template? m_LeaderRingPrefab;

    public Color m_AllyRing = Color.White;
    public Color m_EnemyRing = Color.White;

    /// <summary>How long the bar is shown after a change, so that the current fight stands out.</summary>
    public float m_ShownSeconds = 2;

    /// <summary>For walls, which larger bars would hide. As a blast hits many pieces, only the weakest shows its bar.</summary>
    public bool m_HasSmallBar;

    private static UnitUIBehaviour? s_WeakestWall;

    /// <summary>How many soldiers fight on both sides, and the frame in which they were counted.</summary>
    private static int s_Crowd;
    private static long s_CrowdFrame = -1;

    /// <summary>Until then its model jumps from a barge or drops in, and the bar would hang over the empty landing place.</summary>
    private double m_Landed;

    private double m_LastChange;
    private SceneObject? m_UI;
    private HealthBar2? m_HealthBar;
    private SkillBar? m_SkillBar;
    private GroundMark? m_Ring;
    private GroundMark? m_Rim;
    private Color m_RingColor, m_RimColor;
    private Unit? m_Unit;
    private bool m_IsLeader;
    private float m_DeathTimer = DEATH_SECONDS;
    private bool m_Visible = true;
    private float m_Health;
    private float m_Armor;
    private HeadTop? m_Head;

    /// <summary>Metres from the unit's foot.</summary>
    private Vector3 m_BarOffset;

    static UnitUIBehaviour() => Host.OnReset(static () => (s_WeakestWall, s_CrowdFrame) = (null, -1));

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        m_IsLeader = unit.GetData() is SoldierData card && card.IsLeader();
        m_Landed = Time.Now + SquadArrival.DROP_SECONDS;

        // Without a window, nobody sees how low the bar is, and the model needs no pose.
        m_Head = FigureLook.IsSeen ? HeadTop.Find(unit) : null;
        if (!m_OffUntilAttacked)
            BuildBar();
        if (m_RingPrefab != null && !Host.Options.Headless && (unit.GetData().m_MoveType != MoveType.Air || unit.GetTeam() == Team.Attacker))
            BuildRing(unit, m_IsLeader ? m_LeaderRingPrefab ?? m_RingPrefab : m_RingPrefab);
    }

    public void UpdateHealth()
    {
        if (!m_HealthBar.Exists() || m_Unit == null)
            return;
        (m_Health, m_Armor) = GetShares(m_Unit, SquadHealth.Find(m_Unit));
        m_HealthBar.SetPercents(m_Health, m_Armor);
        m_HealthBar.Flash();
        m_LastChange = Time.Now;
    }

    /// <summary>Shows the unit in the colours of the side that it fights for now.</summary>
    public void UpdateSide(bool isEnemy)
    {
        m_HealthBar?.UpdateHealthColor(isEnemy);
        m_RingColor = isEnemy ? m_EnemyRing : m_AllyRing;
    }

    public void SetSkillPercentage(float percent)
    {
        BuildBar();
        m_SkillBar?.SetPercent(percent);
        m_SkillBar?.Object.Active = percent >= Core.Util.EPSILON;
    }

    public void SetVisible(bool visible)
    {
        m_Visible = visible;
        m_UI?.Active = visible;
        m_Ring?.Enabled = visible;
        m_Rim?.Enabled = visible;
    }

    /// <summary>Returns the middle of the place for a status sign beside the bar, in the world; null while no bar is shown.</summary>
    public Vector3? FindSignPlace(Camera camera)
    {
        if (m_Unit == null || !m_HealthBar.Exists() || !m_HealthBar.IsShown)
            return null;
        return camera.ToWorld(camera.ToScreen(m_Unit.GetRootPosition() + m_BarOffset) + new Vector3(m_HealthBar.SignPlace, 0));
    }

    /// <summary>Keeps other bars off the status sign beside this one. Call it every frame while there is one.</summary>
    public void KeepSignRoom() => m_HealthBar?.KeepSignRoom();

    protected override void EachFrame()
    {
        if (m_Unit == null)
            return;
        SquadHealth? squad = SquadHealth.Find(m_Unit);
        if (m_Unit.GetHealth().IsDead())
            UpdateDead(isLast: squad?.Bearer == null);
        else
            UpdateAlive(m_Unit, squad);
        FollowSize(m_Unit);
    }

    protected override void WhenDestroyed() => World.Destroy(m_UI);

    private void FollowSize(Unit unit)
    {
        bool showsBar = m_UI.Exists() && m_UI.Active;
        if (!showsBar)
            m_Head?.Forget();
        if (!showsBar && m_Ring == null)
            return;
        Vector3 shift = unit.GetDrawShift();
        if (showsBar)
        {
            Vector3 foot = unit.GetRootPosition(), place = shift + (m_Head?.GetLean(foot + shift) ?? Vector3.Zero);
            m_BarOffset = place with { Y = m_OffsetScale + (m_Head?.GetHeight(foot + place with { Y = 0 }) ?? GetTop(unit, shift.Y)) };
            m_HealthBar?.SetOffset(m_BarOffset);
        }

        if (m_Ring == null)
            return;

        bool isFlyer = unit.GetData().m_MoveType == MoveType.Air;
        m_Ring.Shift = (isFlyer ? GetShadowShift(shift) : shift) + unit.GetSlide();
        bool isEnemy = unit.GetTeam() == Team.Defender;
        if (isEnemy)
            m_Ring.Shift += GameView.TowardsCamera * ENEMY_LIFT;
        float crowding = GetCrowding(RIMS_FROM, RIMS_TO), faintness = isEnemy ? 0 : GetCrowding(FEW, MANY);
        m_Ring.Size = GetRingSize(unit) * (1 + RING_GROWTH * crowding) * (isFlyer ? SHADOW_SIZE : 1);
        float density = !isEnemy && unit.GetData().m_Hidden ? QUIET_RING : isFlyer ? FLYER_RING : BraskUtil.IsHuman(unit) ? 1 : MACHINE_RING;
        m_Ring.Color = m_RingColor.WithAlpha(m_RingColor.A * Maths.Lerp(1, FAINTEST_RING, faintness) * density);
        (m_Rim!.Shift, m_Rim.Size) = (m_Ring.Shift, m_Ring.Size * (m_IsLeader ? WREATH_SIZE : RIM_SIZE));
        m_Rim.Color = m_RimColor.WithAlpha(m_RimColor.A * (m_IsLeader ? 1 : (isEnemy ? 1 : crowding) * m_Ring.Color.A));
        m_Rim.Enabled = m_Ring.Enabled && m_Rim.Color.A > 0;
    }

    /// <summary>Returns where the sun casts the shadow of somebody who is drawn above the ground, in metres from their position.</summary>
    private static Vector3 GetShadowShift(Vector3 shift) =>
        Sun.Current?.Transform.Forward is { Y: < 0 } light ? shift - light * (shift.Y / light.Y) : shift with { Y = 0 };

    /// <summary>
    /// Returns metres. Machines stand within their ring. People have weapons in their hands, and flyers have wings and rotors, which reach beyond it.
    /// </summary>
    public static float GetRingSize(Unit unit)
    {
        const float MARGIN = .5f, MACHINE_WIDTHS = 1.15f, FLYER_WIDTHS = .6f;
        return BraskUtil.IsHuman(unit) ? (2 * unit.GetHitBoxRadius() + MARGIN) * (2 + unit.GetDrawScale()) / 3
            : unit.GetDrawWidth() * (unit.GetData().m_MoveType == MoveType.Air ? FLYER_WIDTHS : MACHINE_WIDTHS);
    }

    /// <summary>Returns metres above the top of a flyer's middle that are free of its roof; 0 for others.</summary>
    public static float GetRoof(Unit unit) => unit.GetData().m_MoveType == MoveType.Air ? unit.GetDrawWidth() * ROOF_SHARE : 0;

    /// <returns>0 for that few soldiers on the field, and 1 for so many.</returns>
    private static float GetCrowding(float few, float many)
    {
        if (s_CrowdFrame != Time.FrameCount)
        {
            s_CrowdFrame = Time.FrameCount;
            s_Crowd = UnitManager.Get()?.GetAllSoldiers().Count(static soldier => soldier?.GetHealth().IsDead() == false) ?? 0;
        }

        return Maths.Clamp01((s_Crowd - few) / (many - few));
    }

    /// <summary>Metres above the unit's position.</summary>
    private static float GetTop(Unit unit, float rise) => rise + GetRoof(unit) + unit.GetExtents().Y * unit.GetDrawScale();

    private static (float Health, float Armor) GetShares(Unit unit, SquadHealth? squad) =>
        squad != null ? (squad.Health, squad.Armor) : (unit.GetHealth().GetPercentage(), unit.GetHealth().GetBonusPercent());

    private void UpdateAlive(Unit unit, SquadHealth? squad)
    {
        bool isBearer = squad == null || squad.Bearer == unit;
        if (m_UI == null && isBearer && squad?.LastBearer is { } last && last.Exists())
            TakeBar(unit, last.GetUI());
        if (m_UI == null && isBearer && (squad != null ? squad.Health + squad.Armor < 1 - Core.Util.EPSILON : IsHurt()))
            BuildBar();
        bool isPassingOn = !isBearer && squad!.LastBearer == unit && squad.Bearer?.GetUI()?.m_UI == null;
        if (m_HealthBar == null || isPassingOn)
            return;
        if (GetShares(unit, squad) != (m_Health, m_Armor))
            UpdateHealth();
        ShowWhileNew(m_HealthBar, isBearer);
    }

    /// <param name="unit">This unit.</param>
    /// <param name="last">Of the member of its squad that carried the bar.</param>
    private void TakeBar(Unit unit, UnitUIBehaviour? last)
    {
        if (last == null || !last.m_UI.Exists() || last.m_HealthBar == null)
            return;
        (m_UI, m_HealthBar, m_SkillBar) = (last.m_UI, last.m_HealthBar, last.m_SkillBar);
        (last.m_UI, last.m_HealthBar, last.m_SkillBar) = (null, null, null);
        (m_Health, m_Armor, m_LastChange) = (last.m_Health, last.m_Armor, last.m_LastChange);
        m_SkillBar?.Object.Active = false;
        m_HealthBar.PassTo(unit);
    }

    /// <summary>
    /// A charging skill also counts as news. Buildings keep their bars between two hits, or one would not see which of them is nearly down.
    /// </summary>
    private void ShowWhileNew(HealthBar2 bar, bool isBearer)
    {
        bool isCharging = m_SkillBar?.Object.Active == true, isThreat = ThreatMark.IsOn(m_Unit!);
        SquadDanger danger = EndangeredSquad.GetDanger(m_Unit!);
        bar.Alpha = !isBearer || Time.Now < m_Landed ? 0
            : isCharging || danger != SquadDanger.None ? 1
            : m_Health + m_Armor > GetLeastHurt() ? 0
            : !m_HasSmallBar && m_Unit is BuildingUnit { IsEmbattled: true } ? 1
            : isThreat || BraskUtil.IsDefence(m_Unit!) ? 1
            : MathF.Max(1 + (float)(m_LastChange + (IsOwnSoldier() ? SECONDS_AFTER_BLOW : m_ShownSeconds) - Time.Now) / FADE_SECONDS, 0);
        bar.SetDanger(danger);
        if (!m_HasSmallBar)
            bar.Rank = GetRank(danger, isThreat);
        bar.IsResting = !isCharging && danger != SquadDanger.Calling && !TargetMark.IsOn(m_Unit!);
        bar.IsIdle = m_Unit is BuildingUnit { IsEmbattled: false } && !isCharging && !isThreat && Time.Now > m_LastChange + SECONDS_TO_IDLE;
        m_UI!.Active = m_Visible && bar.Alpha > 0 && (!m_HasSmallBar || IsWeakestWall());
    }

    private BarRank GetRank(SquadDanger danger, bool isThreat) =>
        danger == SquadDanger.Calling ? BarRank.Calling : danger != SquadDanger.None ? BarRank.Endangered
        : isThreat || IsOwnInDanger() || TargetMark.IsOn(m_Unit!) ? BarRank.Leading
        : BraskUtil.IsDefence(m_Unit!) ? BarRank.Damaged : BarRank.Usual;

    /// <summary>The army's target stands out by its bar.</summary>
    private float GetLeastHurt() =>
        m_HasSmallBar ? BADLY_HURT
        : TargetMark.IsOn(m_Unit!) || ThreatMark.IsOn(m_Unit!) ? 1
        : IsOwnSoldier() ? WEARY
        : m_Unit is not BuildingUnit ? HURT
        : BraskUtil.IsDefence(m_Unit!) ? SMOKING : HALF_DOWN;

    private bool IsOwnSoldier() => m_Unit is not BuildingUnit && m_Unit!.GetTeam() == Team.Attacker;

    private bool IsOwnInDanger() => IsOwnSoldier() && m_Health + m_Armor < HealthBar2.ALARMING;

    private bool IsHeadquarters() => (m_Unit as BuildingUnit)?.GetBuildingData()?.IsHQ() == true;

    private bool IsWeakestWall()
    {
        if (!s_WeakestWall.Exists() || s_WeakestWall.m_UI?.Active != true || m_Health < s_WeakestWall.m_Health)
            s_WeakestWall = this;
        return s_WeakestWall == this;
    }

    /// <summary>Armour alone doesn't count: the full bars of an armoured squad would cover it.</summary>
    private bool IsHurt() => !m_Unit!.GetHealth().IsHealthFull() || m_Unit.GetHealth().MissingArmor();

    /// <param name="isLast">Whether the bar doesn't pass on to another member of the squad.</param>
    private void UpdateDead(bool isLast)
    {
        m_Ring?.Enabled = false;
        m_Rim?.Enabled = false;
        if (!m_HealthBar.Exists())
            return;
        if (isLast)
            m_HealthBar.SetPercents(0, 0);
        m_HealthBar.Alpha = 1 - (DEATH_SECONDS - m_DeathTimer) / DEATH_FADE_SECONDS;
        m_DeathTimer -= Time.Step;
        if (m_DeathTimer < 0)
            World.Destroy(m_UI);
    }

    private void BuildRing(Unit unit, Template prefab)
    {
        m_Ring = World.Copy(prefab, unit.GetRootTransform()).Get<GroundMark>()!;
        m_Rim = m_Ring.Transform.Find("Rim")!.Object.Get<GroundMark>()!;
        m_RimColor = m_Rim.Color;
        UpdateSide(unit.GetTeam() == Team.Defender);
    }

    /// <returns>Null for buildings, most of which have the level that the opponent's banner shows.</returns>
    private static int? GetShownLevel(Unit unit) =>
        unit is BuildingUnit ? null
        : unit.GetTeam() == Team.Defender ? OpponentData.Get().GetShownLevel(unit.GetData())
        : unit.GetData().m_Level;

    private void BuildBar()
    {
        if (m_UI != null || m_Unit == null || m_HealthBarPrefab == null || IsHeadquarters() || WorldUIManager.Get() is not { } layer)
            return;
        m_UI = World.Copy(m_HealthBarPrefab);
        layer.Add(m_UI.Transform);
        m_HealthBar = m_UI.GetBelow<HealthBar2>(inactive: true);
        m_HealthBar?.Setup(m_Unit, GetShownLevel(m_Unit));
        if (SquadHealth.Find(m_Unit) is { } squad)
            m_HealthBar?.Continue(squad.Health, squad.Armor);
        if (m_HasSmallBar)
            m_HealthBar?.Shrink();
        m_SkillBar = m_UI.GetBelow<SkillBar>(inactive: true);
        m_SkillBar?.Object.Active = false;
        m_UI.Active = m_Visible;
        FollowSize(m_Unit);
    }
}
