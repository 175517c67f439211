namespace Ironvale.Game;

/// <summary>
/// Shows what a shot does to the shooter, and how they load again, long enough to be seen from afar and differently with each kind of weapon. It plays
/// on a layer of its own, so that neither shots nor the next attack depend on it.
/// </summary>
internal sealed class FigureRecoil
{
    private const string LAYER = "Recoil", STREAM = "people_spray";

    /// <summary>Part of the way into and out of the gesture, in a second.</summary>
    private const float SNAP = 20, EASE = 5;

    private static readonly NameHash s_Attack = "Attack";

    private readonly Unit m_Unit;
    private readonly Animator m_Animator;
    private readonly int m_Layer;
    private readonly AnimatorState m_Gesture;
    private double m_Shot = double.MinValue;

    private FigureRecoil(Unit unit, Animator animator, int layer, AnimatorState gesture) =>
        (m_Unit, m_Animator, m_Layer, m_Gesture) = (unit, animator, layer, gesture);

    /// <summary>How much of the gesture is seen.</summary>
    public float Weight { get; private set; }

    /// <summary>Whether it fires a stream instead of shots.</summary>
    public bool IsStream => m_Gesture.Name == STREAM;

    /// <returns>Null if the unit's attack has no such gesture.</returns>
    public static FigureRecoil? Find(Unit unit)
    {
        if (unit.GetAnimator() is not { } animator || animator.Layer(LAYER) is not (>= 0 and var layer))
            return null;
        AnimationClip? attack = Array.Find(animator.Layers[0].States, static state => state.Hash == s_Attack.Value)?.Clip;
        return attack != null && Array.Find(animator.Layers[layer].States, state => state.Name == attack.Name) is { } gesture
            ? new FigureRecoil(unit, animator, layer, gesture)
            : null;
    }

    public void OnShot()
    {
        m_Shot = Time.Now;
        m_Animator.Play(m_Gesture.Hash, m_Layer);
    }

    public void Update()
    {
        float since = (float)(Time.Now - m_Shot), wanted = since + 1 / EASE < m_Gesture.Clip!.Length && !m_Unit.IsMoving() && !AimsAgain(since) ? 1 : 0;
        if (Weight == wanted)
            return;
        Weight += Math.Clamp(wanted - Weight, -EASE * Time.Step, SNAP * Time.Step);
        m_Animator.SetWeight(m_Layer, Weight);
    }

    /// <summary>Whether the next attack has begun after the shot.</summary>
    private bool AimsAgain(float since)
    {
        StateInfo state = m_Animator.Next() is { Hash: not 0 } next ? next : m_Animator.Current();
        return state.Hash == s_Attack.Value && state.Normalised * state.Length < since;
    }
}
