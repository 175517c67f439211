namespace Ironvale.Game.UI;

/// <summary>
/// The card that deploys a squad for action points. While the squad is on the field the card shows its health; once the squad is
/// wiped out the card reports the loss and can be played again.
/// </summary>
public sealed partial class UnitSpawningPanel : APBasePanel
{
    private const int UNIT_SLOTS = 6;
    private const int FIRST_SPELL_SLOT = 7;

    private const string SOAKED = "Text_Battle_CanReturn";

    /// <summary>How long the mouse rests on the card of a soaked squad before it explains what that costs.</summary>
    private const float EXPLAIN_DELAY = .4f;

    /// <summary>Below this share of its health, a squad isn't well any more.</summary>
    private const float HURT = .65f;

    /// <summary>For about so long, a blow counts for the rate at which the squad is beaten. Even slow guns strike again within that time.</summary>
    private const float MEMORY = 4;

    /// <summary>Opacities of the missing health. In danger, what is left would hardly be seen.</summary>
    private const float USUAL_LOSS = .12f, ALARMING_LOSS = .3f;

    /// <summary>The tint of a price that can't be paid, and of the squad on its card.</summary>
    private static readonly Color s_UnusableBadge = Color.Parse("8A3A34"), s_UnusableSquad = Color.Parse("DCE4EA");

    private readonly List<Unit> m_HealthBarUnits = [];
    private SoldierData? m_UnitData;
    private TunableHandle m_Tunables = null!;
    private int m_Rank;
    private Unit? m_Unit;
    private bool m_IsDead = true;
    private BattleInitData.BattleCardSource m_CardSource;

    /// <summary>Summed at deployment: counting only the units that still exist would make the bar jump up when one is removed.</summary>
    private float m_SquadMaxHealth;

    private float m_SquadHealth;

    /// <summary>The health that it has lost lately, in a second.</summary>
    private float m_LossRate;

    private float m_MouseRest;

    [Authored] private Image m_Portrait = null!;
    [Authored] private RectTransform m_HealthBarPanel = null!;
    [Authored] private SceneObject m_CallFrame = null!;

    /// <summary>The vehicle that its first unit has climbed into, and is hard to see in.</summary>
    [Authored] private Image m_DrivingStatus = null!;

    /// <summary>The squad has been beaten in this battle, and has to dry afterwards, even if it lands again. The result page shows the same mark.</summary>
    [Authored] private SceneObject m_SoakedMark = null!;
    [Authored] private SquadAlarm m_Alarm = null!;

    /// <summary>Throbs while the squad is being hit where the player can't see it.</summary>
    [Authored] private UIBipAnimation m_HitBip = null!;

    [Authored] private Text m_APCostText = null!;
    [Authored] private Image m_APPanel = null!;
    [Authored] private Image m_FrameSummoning = null!;
    [Authored] private Image m_HealthBar = null!;
    [Authored] private Image m_HealthBarBG = null!;
    [Authored] private Image m_Background = null!;
    [Authored] private Image m_Locked = null!;

    /// <summary>Of the health of a squad that is well, that has lost about half of it, and that is in danger.</summary>
    [Authored] private Color m_HealthColor = Color.White, m_HurtColor = Color.White, m_LowHealthColor = new(1, 0, 0);

    /// <summary>The last of its squad has fallen.</summary>
    public event Action<UnitSpawningPanel>? Lost;

    public SoldierData? GetUnitData() => m_UnitData;

    public override CardData? GetCard() => m_UnitData;

    /// <summary>The squad deployed last, including its dead and destroyed units.</summary>
    public List<Unit> GetUnits() => m_HealthBarUnits;

    public bool IsSpawned() => !m_IsDead;

    /// <summary>The squad on the field has lost more than half of its health.</summary>
    public bool IsHalfBeaten => IsSpawned() && m_SquadHealth < m_SquadMaxHealth / 2;

    /// <summary>What is left of the health of the squad on the field.</summary>
    public float HealthShare => m_SquadHealth / (m_SquadMaxHealth > float.Epsilon ? m_SquadMaxHealth : 1);

    /// <summary>Little of it is left.</summary>
    public bool IsWeak => IsSpawned() && HealthShare < HealthBar2.ALARMING;

    /// <summary>When it will have fallen if it is struck as hard as lately.</summary>
    public float SecondsLeft => m_LossRate > 0 ? m_SquadHealth / m_LossRate : float.PositiveInfinity;

    /// <summary>The squad has been beaten in this battle, and has to dry afterwards.</summary>
    public bool IsSoaked => m_SoakedMark.Active;

    public bool IsUnitAlive() => m_HealthBarUnits.Exists(IsAlive);

    public override bool InProgress() => IsSpawned();

    public override bool CanDo() => m_UnitData != null && ActionPoints.Get()?.GetActionPoints() >= m_UnitData.m_CostAP && !IsUnitAlive();

    public void Warn() => m_Alarm.Warn();

    /// <summary>Says how long the squad will have to dry.</summary>
    public void ExplainMark() =>
        m_SpawnName.ShowHint("Text_Battle_RestsAfter", NoticePoint, LocUtil.Localize("Text_Time_WholeHours", m_UnitData!.m_HealTimeMin / 60));

    /// <summary>The card of a squad on the field lies below its flare, which takes the pointer.</summary>
    public void GrowWith(APBasePanel flare) => Face.IsHovered = flare.IsGrown;

    public void Initialize(BattleInitData.BattleCard card, int i)
    {
        m_CardSource = card.Source;
        m_UnitData = UnitDB.Get().GetUnitData(card.ID) as SoldierData;
        if (m_UnitData == null)
        {
            InitializeEmpty(i);
            return;
        }

        m_Rank = card.Rank;
        m_Tunables = TunableHandle.Create(DBManager.Tables, m_UnitData, m_Rank);
        m_Portrait.Sprite = SpriteLoader.GetImage(m_UnitData.GetCoreID());
        m_APCostText.Value = $"{m_UnitData.m_CostAP}";
        m_APPanel.Sprite = SpriteLoader.GetAPPanel(Rarity.Rare);
        Face.SetName(m_UnitData.GetTextName());
        m_Background.Object.Active = m_Locked.Object.Active = false;
        ShowDeployed(false);
        FinishInitialize();
    }

    public void InitializeEmpty(int i)
    {
        PlayerProgression? level = BraskUtil.GetCurrentPlayerProgression();
        bool isOpen = i < UNIT_SLOTS ? i < (level?.m_UnitSlots ?? 1) : i >= FIRST_SPELL_SLOT && i - FIRST_SPELL_SLOT < (level?.m_SpellSlots ?? 0);
        Face.Object.Active = false;
        m_Background.Object.Active = isOpen;
        m_Locked.Object.Active = !isOpen;
        FinishInitialize();
    }

    public void SetHealthPercent(float health)
    {
        m_Alarm.Danger = EndangeredSquad.GetDanger(this);
        bool isLow = m_Alarm.Danger != SquadDanger.None || health < HealthBar2.ALARMING;
        m_CallFrame.Active = m_Alarm.Danger == SquadDanger.Calling;
        Color color = isLow ? m_LowHealthColor : health < HURT ? m_HurtColor : m_HealthColor;
        m_HealthBar.Amount = BraskUtil.PercentToBarFill(health);
        m_HealthBar.Color = color;
        m_HealthBarBG.Color = color.WithAlpha(isLow ? ALARMING_LOSS : USUAL_LOSS);
    }

    internal static bool IsAlive(Unit unit) => unit.Exists() && !unit.GetHealth().IsDead();

    protected override void OnUpdate()
    {
        if (m_UnitData == null)
            return;
        if (!m_IsDead)
            UpdateSquad(m_UnitData);
        Face.ShowMissing(m_IsDead && !CanDo() ? BraskUtil.PercentToBarFill(GetMissingShare(m_UnitData)) : null);
        UpdateHoverPreview();
        UpdateLossHint();
    }

    protected override void OnActiveStateChanged(bool active)
    {
        if (m_UnitData == null)
            return;
        SetWaiting(!active && !IsUnitAlive());
    }

    protected override void OnUse(Vector3 worldPosition, bool force)
    {
        if (m_UnitData == null)
            return;
        Vector3 point = worldPosition;
        if (!force && !CheckDrop(m_UnitData, ref point))
            return;
        PlayButtonSound(AudioManager.ButtonType.PLACE_UNIT);
        Unit?[]? spawned = UnitManager.Get()!.SpawnSquad(point, Maths.Euler(0, 180, 0), m_UnitData.GetID(), m_Tunables, Team.Attacker, -1);
        Unit[] squad = [.. spawned?.OfType<Unit>() ?? []];
        if (squad.Length == 0)
            return;
        BattleStats.CardUsed(m_UnitData.GetID());
        ActionPoints.Get()?.DeductActionPoints(m_UnitData.m_CostAP);
        TakeSquad(squad);
        if (m_Ride.Exists())
            RideAlongPassive.AttachPilot(m_Ride, squad[0], dropIn: true);
        else
            SquadArrival.Get()?.Show(squad);
    }

    private static float GetMissingShare(SoldierData data) => 1 - ((ActionPoints.Get()?.GetRawActionPoints() ?? 0) / data.m_CostAP);

    private void FinishInitialize()
    {
        m_HealthBarPanel.Object.Active = m_FrameSummoning.Object.Active = m_DrivingStatus.Object.Active = false;
        Face.ShowMissing(null);
        m_HealthBarUnits.Clear();
    }

    private void TakeSquad(Unit[] squad)
    {
        m_IsDead = false;
        m_Unit = squad[0];
        m_HealthBarUnits.Clear();
        m_HealthBarUnits.AddRange(squad);
        m_SquadMaxHealth = squad.Sum(static unit => unit.GetHealth().GetMaxHealth());
        m_SquadHealth = GetSquadHealth();
        m_LossRate = 0;
        ShowDeployed(true);
        m_Alarm.End();
        Face.Bump();
    }

    private void UpdateSquad(SoldierData data)
    {
        float before = m_SquadHealth;
        m_SquadHealth = GetSquadHealth();
        m_LossRate = m_LossRate * MathF.Exp(-Time.Step / MEMORY) + MathF.Max(before - m_SquadHealth, 0) / MEMORY;
        if (m_SquadHealth < before && IsUnitAlive()
            && !m_HealthBarUnits.Exists(static unit => IsAlive(unit) && TopDownCameraManager.IsInFreeView(unit.GetPosition())))
            m_HitBip.BipEvent();
        if (IsUnitAlive())
            SetHealthPercent(HealthShare);
        else
            OnSquadWipedOut(data);
        ShowRide(m_IsDead || !m_Unit.Exists() ? null : m_Unit.GetRide());
    }

    private void ShowRide(Unit? ride)
    {
        if (m_DrivingStatus.Object.Active == (ride != null))
            return;
        m_DrivingStatus.Object.Active = ride != null;
        if (ride != null)
            m_DrivingStatus.Sprite = SpriteLoader.GetImage(ride.GetData().GetCoreID());
    }

    private float GetSquadHealth()
    {
        float health = 0;
        foreach (Unit unit in m_HealthBarUnits)
            health += unit.Exists() ? unit.GetHealth().GetCurrentHealth() : 0;
        return health;
    }

    private void OnSquadWipedOut(SoldierData data)
    {
        m_IsDead = true;
        if (m_CardSource is BattleInitData.BattleCardSource.Self or BattleInitData.BattleCardSource.Tutorial)
            BattleStats.UnitKilled(data.GetID());
        m_SoakedMark.Active = BattleStats.GetKilledUnits().Contains(data.m_Name);
        ShowDeployed(false);
        AnnounceLoss();
        SetWaiting(!CanDo());
        Face.IsHovered = false;
        Face.Shake();
        Lost?.Invoke(this);
    }

    private void AnnounceLoss()
    {
        m_Alarm.Raise();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_BATTLE_SQUAD_LOST);
    }

    /// <summary>A click has an answer of its own.</summary>
    private void UpdateLossHint()
    {
        bool isOver = m_SoakedMark.Active && Pointer.InWindow && GetSelectedPanel() == null && Slot.ScreenRect.Contains(Pointer.Position);
        float before = m_MouseRest;
        m_MouseRest = !isOver ? 0
            : Pointer.Held ? EXPLAIN_DELAY
            : before + Time.RealStep;
        if (before < EXPLAIN_DELAY && m_MouseRest >= EXPLAIN_DELAY && !Pointer.Held)
            m_SpawnName.Explain(SOAKED, NoticePoint);
        else if (before > 0 && !isOver)
            m_SpawnName.EndHint(SOAKED);
    }

    private void ShowDeployed(bool deployed)
    {
        m_HealthBarPanel.Object.Active = deployed;
        m_APPanel.Object.Active = !deployed;
    }

    private void SetWaiting(bool waits)
    {
        Util.SetGreyscale(m_APPanel, waits, s_UnusableBadge);
        m_Portrait.Color = waits ? s_UnusableSquad : Color.White;
        Face.SetWaiting(waits);
    }
}
