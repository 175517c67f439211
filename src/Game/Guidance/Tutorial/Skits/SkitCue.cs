namespace Ironvale.Game;

/// <summary>Something that happens in a skit at a set time, at the place of its object. Every field is optional.</summary>
public sealed class SkitCue : Behaviour
{
    /// <summary>Seconds since its object was activated.</summary>
    [Authored] private float m_Time;
    [Authored] private Template? m_Effect;

    /// <summary>Ends an effect that loops after so many seconds.</summary>
    [Authored] private float m_EffectDuration;
    [Authored, Sound] private string m_Sound = "";
    [Authored] private bool m_Shakes;

    /// <summary>Set on all animators below its object.</summary>
    [Authored] private string m_Trigger = "";
    [Authored] private SceneObject? m_Shows;

    /// <summary>The path of an object, which may belong to the level or to an earlier skit.</summary>
    [Authored] private string m_Hides = "";

    protected override void EachFrame()
    {
        m_Time -= Time.Step;
        if (m_Time > 0)
            return;
        Enabled = false;
        m_Shows?.Active = true;
        SpawnEffect();
        if (m_Sound.Length > 0)
            AudioManager.Instance?.PlaySoundAndForget(m_Sound);
        if (m_Shakes)
            TopDownCameraManager.ShakeCamera(ShakeAmount.Medium);
        if (m_Trigger.Length > 0)
            Object.GetAllBelow<Animator>().ForEach(animator => animator.Set(m_Trigger));
        if (m_Hides.Length > 0)
            World.Find(m_Hides)?.Active = false;
    }

    private void SpawnEffect()
    {
        bool loops = m_EffectDuration > 0;
        if (FXManager.Spawn(m_Effect, Transform.Position, Quaternion.Identity, null, autoLifetime: !loops) is not { } effect)
            return;
        effect.GetTransform().LocalScale = Transform.LossyScale;
        if (loops)
            FXManager.SetDuration(effect, m_EffectDuration, killOnEnd: false);
    }
}
