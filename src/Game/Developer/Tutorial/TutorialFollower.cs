using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>A simulated new player, who clicks and drags where the tutorial points and nowhere else.</summary>
public sealed class TutorialFollower(Faction side)
{
    /// <summary>Seconds that a prompt must keep still before it is followed.</summary>
    private const float REACTION_TIME = 0.5f;
    private const float STILL_PIXELS = 2;

    /// <summary>Seconds of game time without progress after which the tutorial counts as stuck.</summary>
    private const float PATIENCE = 60;

    private Gesture m_Seen;
    private double m_SeenSince;
    private string m_Position = "";
    private double m_PositionSince;

    /// <summary>How long each spoken line and each tip is read before the prompt is followed.</summary>
    public double SecondsPerLine { get; init; } = REACTION_TIME;

    /// <summary>Such as "110_3": the key of the chunk that is playing and the index of its step.</summary>
    public static string Position =>
        TutorialChunkPlayer.Get()?.GetCurrentChunk() is { } chunk ? $"{(int)chunk.Key}_{chunk.StepIndex}" : "none";

    /// <summary>The walk step "follow KEY [SIDE]", which takes a screenshot before each gesture.</summary>
    public static IEnumerator Walk(string[] words, Action<string> capture)
    {
        if (words.Length == 0 || !Enum.TryParse(words[0], out TutorialKey key))
            throw new WalkException("Name the tutorial key to play up to");
        var follower = new TutorialFollower(words is [_, nameof(Faction.Skarn)] ? Faction.Skarn : Faction.Brask);
        int shots = 0;
        return follower.Follow(() => TutorialManager.IsFinished(key), () => capture($"{(int)key}-{shots++:000}-{Position}"));
    }

    /// <param name="isDone">Ends the routine.</param>
    /// <param name="onPrompt">Called one frame before each gesture.</param>
    public IEnumerator Follow(Func<bool> isDone, Action? onPrompt = null)
    {
        while (!isDone())
        {
            Gesture? gesture = NextGesture();
            if (gesture != null)
                onPrompt?.Invoke();
            yield return null;
            gesture?.Perform();
        }
    }

    /// <summary>Call once per frame. Returns what the tutorial asks for, once the prompt has kept still for a moment.</summary>
    /// <exception cref="WalkException">The tutorial is stuck.</exception>
    public Gesture? NextGesture()
    {
        CheckProgress();
        Gesture? gesture = Modes.IsChanging || Input.Inject.IsBusy ? null : TutorialPrompts.Find(side);
        if (gesture is not { } now || Vector2.Distance(now.From, m_Seen.From) + Vector2.Distance(now.To, m_Seen.To) > STILL_PIXELS)
        {
            m_Seen = gesture ?? default;
            m_SeenSince = Time.RealNow;
        }
        if (Time.RealNow - m_SeenSince < (TutorialPrompts.IsTextShown ? SecondsPerLine : REACTION_TIME))
            return null;
        m_Seen = default;
        return gesture;
    }

    private void CheckProgress()
    {
        if (m_Position != Position || Modes.IsChanging)
        {
            m_Position = Position;
            m_PositionSince = Time.Now;
        }
        if (Time.Now - m_PositionSince > PATIENCE)
            throw new WalkException($"The tutorial is stuck at {m_Position}");
    }
}
