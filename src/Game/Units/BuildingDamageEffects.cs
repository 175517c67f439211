namespace Ironvale.Game;

/// <summary>Shows a building's damage: it smokes, then burns, and its fall shakes the camera by its footprint.</summary>
public sealed class BuildingDamageEffects : Behaviour, IHitReciever
{
    /// <summary>Shares of the health below which the effects start.</summary>
    private const float SMOKES_BELOW = .7f, BURNS_BELOW = .35f;

    /// <summary>Smoke rises from the roof; flames come out of the front, where the camera sees them. Shares of height and depth.</summary>
    private const float SMOKE_HEIGHT = .75f, FIRE_HEIGHT = .5f, FIRE_DEPTH = .28f;

    private const float RUIN_SMOKE_DURATION = 14;

    [Authored] private Template? m_SmokePrefab;
    [Authored] private Template? m_FirePrefab;
    [Authored] private Template? m_FallPrefab;
    [Authored] private Template? m_RuinSmokePrefab;
    [Authored, Sound] private string m_FallSound = "";

    private Unit m_Unit = null!;
    private FXInstance? m_Smoke;
    private FXInstance? m_Fire;

    private int Cells => m_Unit.GetData().m_GridSize;

    public void InitializeMSG(Unit unit) => m_Unit = unit;

    public void OnHit(Hit hit)
    {
        HealthBehaviour health = m_Unit.GetHealth();
        float share = health.IsDead() ? 1 : health.GetRemainingHealthPercentage();
        Show(ref m_Smoke, m_SmokePrefab, share < SMOKES_BELOW, m_Unit.GetTop(SMOKE_HEIGHT));
        Show(ref m_Fire, m_FirePrefab, share < BURNS_BELOW, m_Unit.GetTop(FIRE_HEIGHT) - (Vector3.UnitZ * Cells * FIRE_DEPTH));
    }

    public void DeathMSG()
    {
        Spawn(m_FallPrefab, Transform.Position, autoLifetime: true);
        if (Spawn(m_RuinSmokePrefab, Transform.Position, autoLifetime: false) is { } smoke)
            FXManager.SetDuration(smoke, RUIN_SMOKE_DURATION, killOnEnd: false);
        AudioManager.Instance?.PlaySoundAtTransformAndForget(Transform, m_FallSound);
        if (Cells > 1)
            TopDownCameraManager.ShakeCamera(Cells switch { 2 => ShakeAmount.Small, < 5 => ShakeAmount.Medium, _ => ShakeAmount.Large });
    }

    /// <summary>A building that is removed without dying must not leave its smoke behind.</summary>
    protected override void WhenDestroyed()
    {
        Show(ref m_Smoke, null, isShown: false, default);
        Show(ref m_Fire, null, isShown: false, default);
    }

    private static void Show(ref FXInstance? effect, Template? prefab, bool isShown, Vector3 position)
    {
        if (isShown)
        {
            effect ??= Spawn(prefab, position, autoLifetime: false);
            return;
        }

        effect?.Stop(kill: false);
        effect = null;
    }

    /// <summary>Not a child of the building, so that its last particles outlive it.</summary>
    private static FXInstance? Spawn(Template? prefab, Vector3 position, bool autoLifetime) =>
        FXManager.Spawn(prefab, position, Quaternion.Identity, parent: null, autoLifetime);
}
