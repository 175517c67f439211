namespace Ironvale.Game;

/// <summary>What all spells share: charges, cooldown, the cast and the active phase. The object's position is the cast point.</summary>
public partial class BaseSpell : Behaviour
{
    private const float NO_COOLDOWN = -1;
    private const int CHEAT_CHARGES = 99;

    /// <summary>Metres around a single target, so that its mark is seen around most buildings.</summary>
    private const float LEAST_EXTENTS = 2.5f;

    public BaseSpellGesture m_Gesture = null!;

    /// <summary>Sound group played at the cast.</summary>
    [Sound] public string m_soundId = "";

    /// <summary>Announces the spell at its cast point, whatever it does there later.</summary>
    [Authored] private Template? m_CastFXPrefab;

    private float m_CooldownTimer = NO_COOLDOWN;
    private int m_ID;
    private Team m_Team;
    private SpellData m_Data = null!;
    private TunableHandle m_TunableHandle = null!;
    private int m_Charges = 1;
    private int m_ActionPointCost;
    private bool m_Active;

    /// <summary>Metres around the cast point in which it works as long as it is active; 0 if it reaches others only once.</summary>
    protected virtual float LastingRadius => 0;

    public void Register(int id, Team team, SpellData data)
    {
        m_ID = id;
        m_Team = team;
        m_Data = data;
        m_ActionPointCost = data.m_CostAP;
        m_Charges = data.m_Charges;

        // Lent and replayed spells are not in the roster; they keep the charges of their row.
        if (m_Charges > 0 && PlayerWallet.Get()?.GetSpellRoster().GetValueOrDefault(data.m_CoreID) is { } card)
            m_Charges = card.GetCurrentCharges();
        m_TunableHandle = TunableHandle.Create(DBManager.Tables, data);
        OnInit();
    }

    public Team GetTeam() => m_Team;

    /// <summary>The instance id within this battle, from 1.</summary>
    public int GetID() => m_ID;

    public SpellData GetData() => m_Data;

    public TunableHandle GetTunableHandle() => m_TunableHandle;

    /// <summary>A negative number never runs out.</summary>
    public int GetCharges() => m_Charges;

    /// <summary>For display only: no cast spends action points.</summary>
    public int GetCostAP() => m_ActionPointCost;

    public bool IsActive() => m_Active;

    public Transform GetTransform() => Transform;

    public virtual int GetIconID() => m_Data.m_CoreID;

    /// <summary>Size of the affected area: the radius of a circle, or width and length of a line.</summary>
    public virtual Vector2 GetExtents() => Vector2.One;

    public virtual Vector3 GetFXExtents()
    {
        Vector2 extents = Vector2.Max(GetExtents(), new Vector2(LEAST_EXTENTS));
        return new Vector3(extents.X, extents.Y, extents.X);
    }

    /// <summary>The unit card that a deploy gesture previews.</summary>
    public virtual int GetUnitID() => CardData.INVALID_ID;

    /// <summary>Whether a cast at the point is refused because it would reach nobody. The circle under a dragged card is red there.</summary>
    public virtual bool IsWastedAt(Vector3 position) => this is ISpellTargeting spell && spell.GetTargets(position).Count == 0;

    /// <summary>The text that tells why the spell can't be cast anywhere now; null if its card shows it.</summary>
    public virtual string? GetObstacle() => null;

    public virtual bool OnCooldown() => m_CooldownTimer > 0;

    public int CooldownSecondsRemaining() => (int)MathF.Ceiling(m_CooldownTimer);

    public float CooldownPercent() => OnCooldown() ? Maths.Clamp01(m_CooldownTimer / m_Data.m_CostCooldown) : 0;

    public void ResetCooldown() => m_CooldownTimer = NO_COOLDOWN;

    public void FullChargeCheat() => m_Charges = CHEAT_CHARGES;

    /// <summary>How much of its active phase is left, for display; 1 until the end for a spell whose duration is not known ahead.</summary>
    public virtual float GetRemainingShare() => 1;

    /// <summary>Casts the spell at the object's position.</summary>
    /// <returns>False when the spell refused; nothing is spent then.</returns>
    public bool BeginSpell()
    {
        if (!OnBegin())
            return false;
        AudioManager.Instance?.PlaySoundAndForget(m_soundId);
        ShowAtCast(m_CastFXPrefab, autoLifetime: true);
        m_Active = true;
        if (LastingRadius > 0)
            SpellCircles.Add(this, LastingRadius);
        if (!BraskDebugOptions.CheatUnlimitedCharges.IsSet())
        {
            m_CooldownTimer = m_Data.m_CostCooldown;
            if (m_Charges > 0)
                m_Charges--;
        }

        if (Modes.Current != GameMode.Replay)
            RecordManager.Instance?.OnSpell(this);
        return true;
    }

    public void EndSpell()
    {
        if (!m_Active)
            return;
        m_Active = false;
        SpellCircles.Remove(this);
        OnEnd();
    }

    /// <summary>Polled after every <see cref="OnUpdate"/>.</summary>
    protected virtual bool IsSpellDone() => true;

    /// <summary>Runs once, after tuning and registration.</summary>
    protected virtual void OnInit()
    {
    }

    /// <returns>False refuses the cast.</returns>
    protected virtual bool OnBegin() => true;

    protected virtual void OnUpdate()
    {
    }

    protected virtual void OnEnd()
    {
    }

    protected override void WhenDestroyed() => SpellCircles.Remove(this);

    /// <summary>The cooldown only counts down after the active phase has ended.</summary>
    protected override void EachFrame()
    {
        if (m_Active)
        {
            OnUpdate();
            if (IsSpellDone())
                EndSpell();
        }
        else if (m_CooldownTimer > 0)
        {
            m_CooldownTimer = BraskDebugOptions.CheatNoCooldowns.IsSet() ? NO_COOLDOWN : m_CooldownTimer - Time.Step;
        }
    }
}
