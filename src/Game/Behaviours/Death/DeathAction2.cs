namespace Ironvale.Game;

/// <summary>Plays a unit's death; from the first event of the animation on it leaves rubble, fades the model and destroys the unit.</summary>
public class DeathAction2 : AnimatorAction2, IHitReciever
{
    private static readonly int s_Color = Shader.Property("_Color");

    /// <summary>A transparent shader that the fading model switches to.</summary>
    [Authored] private Shader? m_DeathShader;
    [Authored] private float m_FadeDuration = 0.5f;

    /// <summary>When false, the shadow is switched off as the fade starts.</summary>
    [Authored] private bool m_ShadowsFadeOut = true;

    private Material[] m_Materials = [];
    private Hit? m_DeathBlow;
    private float m_FadeTimer = -1;

    static DeathAction2() => Host.OnReset(static () => onDeath = null);

    /// <summary>Raised when a death begins; the death blow is null when the scheduler noticed the death by itself.</summary>
    public static event Action<Unit, Hit?>? onDeath;

    public override Priority ActionPriority => Priority.Death;

    public override bool AllowInterrupts => false;

    public override bool CanDoAction(Unit? target) => m_Unit.GetHealth().IsDead();

    public override bool IsActionDone() => false;

    public virtual void OnHit(Hit hit)
    {
        if (!hit.deathBlow)
            return;
        m_DeathBlow = hit;
        Request();
    }

    public override void Update()
    {
        if (m_FadeTimer < 0)
            return;
        m_FadeTimer -= Time.Step;
        Fade(Maths.Clamp01(m_FadeTimer / m_FadeDuration));
        if (m_FadeTimer < 0)
            World.Destroy(GetObject());
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        if (m_DeathBlow != null)
            m_Animator?.SetBool(m_DeathBlow.info.impactType.ToString(), true);
        UnitSelection.SetColor(GetObject(), UnitSelection.HighlightColor.None);
        GetObject().Send("DeathMSG", m_Unit);
        onDeath?.Invoke(m_Unit, m_DeathBlow);
    }

    protected override void OnAnimatorEvent(int eventCount, int totalEvents)
    {
        if (eventCount > 0)
            return;
        m_FadeTimer = m_FadeDuration;
        if (!m_ShadowsFadeOut)
            m_Unit.Get<ShadowCaster>()?.Enabled = false;
        if (m_Unit.GetCurrentElement() == MovementElement.Land)
            m_Unit.Get<RubbleBehaviour>()?.Leave(m_Unit);
    }

    /// <summary>A vehicle shrinks into its smoke: a see-through one would mix with whoever stands in or behind it.</summary>
    private void Fade(float share)
    {
        if (m_Unit is SoldierUnit && !BraskUtil.IsHuman(m_Unit))
        {
            m_Unit.ShowRemainder(share);
            return;
        }

        if (m_Materials.Length == 0)
            SwitchToDeathShader();
        foreach (Material material in m_Materials)
            material.SetColor(s_Color, material.GetColor(s_Color).WithAlpha(share));
    }

    private void SwitchToDeathShader()
    {
        m_Materials = Util.GetMaterials(GetObject(), unskinned: true, skinned: true);
        if (m_DeathShader == null)
            return;
        foreach (Material material in m_Materials)
            material.Shader = m_DeathShader;
    }
}
