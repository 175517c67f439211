using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>
/// Makes a model flinch. The curves describe a hit from straight ahead and are read from time 1 back to 0; overlapping
/// reactions are blended by the time they have left.
/// </summary>
public sealed class HitAnimationBehaviour : Behaviour, IHitReciever
{
    private const int TIMER_COUNT = 4;

    private static readonly Curve s_ZeroKeys = Curve.Constant(0);

    public Curve m_XTranslation = s_ZeroKeys, m_YTranslation = s_ZeroKeys, m_ZTranslation = s_ZeroKeys;
    public Curve m_XRotation = s_ZeroKeys, m_YRotation = s_ZeroKeys, m_ZRotation = s_ZeroKeys;
    public Curve m_XScale = s_ZeroKeys, m_YScale = s_ZeroKeys, m_ZScale = s_ZeroKeys;

    /// <summary>Without a name and without <see cref="m_Transform"/> the whole model moves.</summary>
    public string m_JointName = "";
    public Transform? m_Transform;
    public float m_Duration = 0.5f;

    /// <summary>Armour-piercing hits on armour always cause a reaction. With this, other damage does too, one reaction at a time.</summary>
    public bool m_ReactToAllDamage;

    private readonly HitInfo[] m_Timers = new HitInfo[TIMER_COUNT];

    /// <summary>The joint's pose without the reaction, and the pose that was last written.</summary>
    private JointState m_Rest, m_Written;

    public override int Order => -400;

    public void InitializeMSG()
    {
        if (m_JointName.Length > 0)
            m_Transform = Transform.FindDeep(m_JointName);
        m_Transform ??= Object.GetBelow<Animator>()?.Transform;
        Array.Clear(m_Timers);
    }

    public void OnHit(Hit hit)
    {
        bool flinches = m_ReactToAllDamage && hit.deltaHealth + hit.deltaArmor < 0 && GetTimeLeft() == 0;
        if (m_Transform == null || !(flinches || hit.GetResult(HitResult.Effective)))
            return;
        int free = Array.FindIndex(m_Timers, static info => info.Timer <= 0);
        if (free < 0)
        {
            // Heavy fire does this in any large battle, and only one flinch is lost.
            Log.Warning($"{Name} HitAnimationBehaviour.OnHit() No timer available");
            return;
        }

        Enabled = true;
        m_Timers[free] = new HitInfo(m_Duration, hit.giver is { } giver
            ? Quaternion.Inverse(Transform.Rotation) * Util.XZLookRotation(giver.GetPosition() - Transform.Position)
            : Quaternion.Identity);
    }

    protected override void AfterFrame()
    {
        float timeLeft = GetTimeLeft();
        if (timeLeft == 0 || m_Transform == null)
        {
            // Until the next hit.
            Enabled = false;
            return;
        }

        // Whatever else has posed the joint since the last frame is kept under the reaction.
        var current = new JointState(m_Transform.LocalPosition, m_Transform.LocalRotation, m_Transform.LocalScale);
        m_Rest = new JointState(
            current.Position == m_Written.Position ? m_Rest.Position : current.Position,
            current.Rotation == m_Written.Rotation ? m_Rest.Rotation : current.Rotation,
            current.Scale == m_Written.Scale ? m_Rest.Scale : current.Scale);

        JointState reaction = Advance(timeLeft);
        m_Transform.LocalPosition = m_Rest.Position + reaction.Position;
        m_Transform.LocalRotation = reaction.Rotation * m_Rest.Rotation;
        m_Transform.LocalScale = m_Rest.Scale * reaction.Scale;
        m_Written = new JointState(m_Transform.LocalPosition, m_Transform.LocalRotation, m_Transform.LocalScale);
    }

    private static Vector3 Sample(Curve x, Curve y, Curve z, float time) => new(x.Evaluate(time), y.Evaluate(time), z.Evaluate(time));

    private float GetTimeLeft()
    {
        float sum = 0;
        foreach (HitInfo info in m_Timers)
            sum += info.Timer;
        return sum;
    }

    /// <summary>Counts the reactions down and blends those that go on.</summary>
    private JointState Advance(float timeLeft)
    {
        var sum = new JointState(Vector3.Zero, Quaternion.Identity, Vector3.One);
        foreach (ref HitInfo info in m_Timers.AsSpan())
        {
            float weight = info.Timer / timeLeft;
            info.Timer = MathF.Max(info.Timer - Time.Step, 0);
            if (info.Timer == 0)
                continue;
            float time = info.Timer / m_Duration;
            Quaternion turn = Maths.Blend(Quaternion.Identity, Maths.FromEuler(Sample(m_XRotation, m_YRotation, m_ZRotation, time)), weight);
            sum.Position += Vector3.Transform(weight * Sample(m_XTranslation, m_YTranslation, m_ZTranslation, time), info.Direction);
            sum.Rotation = info.Direction * turn * Quaternion.Inverse(info.Direction) * sum.Rotation;
            sum.Scale += weight * Sample(m_XScale, m_YScale, m_ZScale, time);
        }

        return sum;
    }

    /// <summary>A slot is free while its timer is 0.</summary>
    private record struct HitInfo(float Timer, Quaternion Direction);

    private record struct JointState(Vector3 Position, Quaternion Rotation, Vector3 Scale);
}
