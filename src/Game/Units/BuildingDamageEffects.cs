namespace Ironvale.Game;

/// <summary>
/// Shows a building's damage in steps: each breaks more of its model, and turns thin smoke into a small fire and that into a large one. Small
/// buildings only burn at the last step, or a whole base would be on fire. Its fall shakes the camera by its footprint.
/// </summary>
public sealed class BuildingDamageEffects : Behaviour, IHitReciever
{
    /// <summary>Effects are made for a footprint of 3 cells; this is what each further one adds to their size, and each missing one takes.</summary>
    private const float GROWTH_PER_CELL = .2f;

    /// <summary>Buildings of more cells burn at a second wound at last. A small one would vanish behind its fires.</summary>
    private const int SMALL = 3;

    /// <summary>How far a fire is drawn in front of its wound, in metres per cell: no part of the building hides it.</summary>
    private const float FORWARD = .2f;

    /// <summary>Fires nearer to each other than this would hide a slender building, in metres per cell.</summary>
    private const float APART = .3f;

    /// <summary>The shares of the health at which the steps begin.</summary>
    private static readonly float[] s_Steps = [.75f, .5f, .25f];

    /// <summary>How much longer the ruins of large buildings smoke, and how much shorter the others do.</summary>
    private const float SMOULDERING = 1.8f, COOLING = .3f;

    private readonly FXInstance?[] m_Wounds = new FXInstance?[2];
    private readonly List<MountedGun> m_Guns = [];

    /// <summary>What the first wound of a small building looks like at each step. Large ones are a step ahead. Only this one smokes.</summary>
    [Authored] private Template?[] m_WoundPrefabs = [];

    [Authored] private Template? m_SecondWoundPrefab;

    /// <summary>Seconds that its fires burn on after its death, until it gives way.</summary>
    [Authored] private float m_LastSeconds;

    [Authored] private Template? m_BreakPrefab;
    [Authored] private Template? m_FallPrefab;
    [Authored] private Template? m_RuinSmokePrefab;

    /// <summary>In seconds. Large ruins smoke longer, and the others shorter.</summary>
    [Authored] private float m_RuinSmokeDuration = 20;

    /// <summary>Adds to the fall, except on slow devices.</summary>
    [Authored] private Template? m_CollapsePrefab;

    [Authored, Sound] private string m_FallSound = "";

    private Unit m_Unit = null!;
    private Model? m_Intact;
    private int m_Step;

    private Collapse? m_Collapse;

    private static bool IsDetailed => QualityManager.GetQuality() > DeviceQuality.Low;

    private int Cells => m_Unit.GetData().m_GridSize;

    /// <summary>The building's model without its damage.</summary>
    internal Model? GetIntactModel() => m_Intact ?? Object.GetBelow<SkinnedRenderer>()?.Model;

    /// <summary>Lets a gun on the roof suffer with the building.</summary>
    internal void Carry(Unit gun)
    {
        if (!Host.Options.Headless)
            m_Guns.Add(new MountedGun(gun, side: m_Guns.Count % 2 == 0 ? 1 : -1));
    }

    /// <summary>Lays the ruin under the pieces that still fall.</summary>
    internal void Reveal(SkinnedRenderer ruin)
    {
        if (m_Collapse.Exists())
            m_Collapse!.Precede(ruin);
    }

    public void InitializeMSG(Unit unit) => m_Unit = unit;

    public void OnHit(Hit hit)
    {
        HealthBehaviour health = m_Unit.GetHealth();
        if (health.IsDead())
        {
            StopWounds(m_LastSeconds);
            return;
        }

        float share = health.GetRemainingHealthPercentage();
        Show(s_Steps.Count(start => share < start));
    }

    public void DeathMSG()
    {
        Spawn(m_FallPrefab, Transform.Position, autoLifetime: true);
        if (IsDetailed)
        {
            Spawn(m_CollapsePrefab, Transform.Position, autoLifetime: true);
            if (!Host.Options.Headless && m_Unit is BuildingUnit building && RubbleBehaviour.LeavesRuin(building) && GetIntactModel() is { } intact)
                m_Collapse = Collapse.Begin(Object, intact, m_LastSeconds);
        }

        if (Spawn(m_RuinSmokePrefab, Transform.Position, autoLifetime: false) is { } smoke)
            FXManager.SetDuration(smoke, m_RuinSmokeDuration * (Cells > SMALL ? SMOULDERING : COOLING), killOnEnd: false);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_FallSound);
        if (Cells <= 1)
            return;
        Shockwave.Spread(m_Unit, force: 1);
        TopDownCameraManager.ShakeCamera(Cells switch { 2 => ShakeAmount.Small, < 5 => ShakeAmount.Medium, _ => ShakeAmount.Large });
    }

    /// <summary>Prepares what the building will look like, or its first hit would have to wait for it.</summary>
    protected override void WhenStarted()
    {
        if (!Host.Options.Headless && m_Unit is BuildingUnit building && RubbleBehaviour.LeavesRuin(building) && GetIntactModel() is { } intact)
            DamagedModels.Prepare(intact, Transform.Position);
    }

    /// <summary>A building that is removed without dying must not leave its smoke behind.</summary>
    protected override void WhenDestroyed() => StopWounds();

    private void Show(int step)
    {
        if (Host.Options.Headless || step == m_Step || Object.GetBelow<SkinnedRenderer>() is not { Model: { } shown } body)
            return;
        m_Intact ??= shown;
        body.Model = DamagedModels.Get(m_Intact, step);
        Vector3[] wounds = [.. DamagedModels.GetWounds(m_Intact, step).Select(body.Transform.ToWorld)];
        // Slow devices only see the first wound.
        if (step > m_Step && IsDetailed)
            SpawnSized(m_BreakPrefab, wounds[step - 1], autoLifetime: true);
        foreach (MountedGun gun in m_Guns)
            gun.Show(step, body.Transform, m_Intact.Whole);
        m_Step = step;
        StopWounds();
        if (step == 0)
            return;
        bool isLarge = Cells > SMALL;
        m_Wounds[0] = SpawnSized(m_WoundPrefabs.ElementAtOrDefault(isLarge ? step : step - 1), PutForward(wounds[0]), autoLifetime: false);
        if (isLarge && IsDetailed && step == DamagedModels.STEPS && Vector3.Distance(wounds[0], wounds[1]) > Cells * APART)
            m_Wounds[1] = SpawnSized(m_SecondWoundPrefab, PutForward(wounds[1]), autoLifetime: false);
    }

    private void StopWounds(float seconds = 0)
    {
        foreach (FXInstance? wound in m_Wounds)
        {
            if (seconds > 0 && wound != null)
                FXManager.SetDuration(wound, seconds, killOnEnd: false);
            else
                wound?.Stop(kill: false);
        }

        Array.Clear(m_Wounds);
    }

    private Vector3 PutForward(Vector3 wound) => wound + GameView.TowardsCamera * (FORWARD * Cells);

    private FXInstance? SpawnSized(Template? prefab, Vector3 position, bool autoLifetime)
    {
        FXInstance? effect = Spawn(prefab, position, autoLifetime);
        effect?.GetTransform().LocalScale *= 1 + (Cells - 3) * GROWTH_PER_CELL;
        // No two fires look the same.
        effect?.GetTransform().Rotation = Maths.AngleAxis((position.X * 71 + position.Z * 113) % 360, Vector3.UnitY);
        return effect;
    }

    /// <summary>Not a child of the building, so that its last particles outlive it.</summary>
    private FXInstance? Spawn(Template? prefab, Vector3 position, bool autoLifetime) =>
        FXManager.Spawn(prefab, position, Quaternion.Identity, parent: null, autoLifetime, m_Unit);
}
