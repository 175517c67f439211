namespace Ironvale.Game;

/// <summary>
/// Shows what a shot does to the shooter, and how they load again, long enough to be seen from afar and differently with each kind of weapon. It plays
/// on a layer of its own, so that neither shots nor the next attack depend on it.
/// </summary>
internal sealed class FigureRecoil
{
    private const string LAYER = "Recoil", STREAM = "people_spray";

    /// <summary>Seconds for which a shot throws the shooter back, and until they aim again.</summary>
    private const float KICK = .12f, RETURN = .25f;

    private static readonly NameHash s_Attack = "Attack";

    private readonly Unit m_Unit;
    private readonly Animator m_Animator;
    private readonly FigureGesture m_Gesture;
    private readonly AnimatorState m_State;

    private FigureRecoil(Unit unit, Animator animator, int layer, AnimatorState state) =>
        (m_Unit, m_Animator, m_Gesture, m_State) = (unit, animator, new FigureGesture(animator, layer), state);

    /// <summary>How much the last shot still throws the shooter back, from 0 to 1.</summary>
    public float Kick => IsStream ? 0 : m_Gesture.Weight * Math.Clamp(1 - (m_Gesture.Age - KICK) / RETURN, 0, 1);

    /// <summary>Whether it fires a stream instead of shots.</summary>
    public bool IsStream => m_State.Name == STREAM;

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

    public void OnShot() => m_Gesture.Play(m_State);

    public void Update() => m_Gesture.Update(!m_Unit.IsMoving() && !AimsAgain());

    /// <summary>Whether the next attack has begun after the shot.</summary>
    private bool AimsAgain()
    {
        StateInfo state = m_Animator.Next() is { Hash: not 0 } next ? next : m_Animator.Current();
        return state.Hash == s_Attack.Value && state.Normalised * state.Length < m_Gesture.Age;
    }
}
