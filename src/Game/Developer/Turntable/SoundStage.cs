namespace Ironvale.Game.Developer;

/// <summary>Plays a state on every animator, and shows the frame that it has reached, so that sounds can be timed to it.</summary>
public sealed class SoundStage : Behaviour
{
    private const float FRAME_RATE = 30;

    /// <summary>A state that is further in than this right after the click is still the previous one.</summary>
    private const float LATEST_START = .15f;

    /// <summary>A step back of this many seconds means that the state has looped.</summary>
    private const float WRAP = .25f;

    private Animator? m_Animator;
    private string m_CurName = "";
    private float m_CurTime;

    public Text Info { get; set; } = null!;

    public void OnButtonClick(string state, int layer)
    {
        foreach (Animator animator in World.All<Animator>().Where(animator => animator.HasState(state, layer)))
            animator.Play(state, layer);
        m_CurName = state;
        m_CurTime = 0;
    }

    protected override void WhenStarted() => AudioManager.Instance?.SetGameState(AudioManager.GameState.TEST);

    protected override void EachFrame()
    {
        Info.Value = "";
        if (!m_Animator.Exists())
        {
            m_Animator = World.First<Animator>();
            if (m_Animator != null)
                Log.Info("Found object with animator: " + m_Animator.Name);
            return;
        }

        StateInfo state = m_Animator.Current();
        float time = (state.Loops ? state.Normalised % 1 : state.Normalised) * state.Length;
        if (time < m_CurTime - WRAP)
            m_CurName = "";
        if (m_CurName.Length == 0 || (m_CurTime == 0 && time > LATEST_START))
            return;
        m_CurTime = time;
        Info.Value = $"{m_CurName} {(int)(time * FRAME_RATE)} / {time:F2}";
    }
}
