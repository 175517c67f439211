using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>A simulated new player, who clicks and drags where the tutorial points and nowhere else.</summary>
public sealed class TutorialFollower(Faction side)
{
    /// <summary>Seconds that a prompt must keep still before it is followed.</summary>
    private const float READING_TIME = 0.5f;
    private const float STILL_PIXELS = 2;

    /// <summary>Seconds without progress after which the tutorial counts as stuck.</summary>
    private const float PATIENCE = 150;
    private const int DRAG_FRAMES = 8;

    private Gesture m_Seen;
    private double m_SeenSince;

    /// <summary>Raised before each gesture, with the name of the step that asks for it.</summary>
    public event Action<string>? Acting;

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
        follower.Acting += position => capture($"{(int)key}-{shots++:000}-{position}");
        return follower.Follow(() => TutorialManager.Get() != null && TutorialManager.IsFinished(key));
    }

    /// <exception cref="WalkException">The tutorial is stuck.</exception>
    public IEnumerator Follow(Func<bool> isDone)
    {
        string position = "";
        double progressAt = 0;
        while (!isDone())
        {
            if (position != Position || GameFlowManager.IsChangingModes())
                (position, progressAt) = (Position, Time.RealNow);
            if (Time.RealNow - progressAt > PATIENCE)
                throw new WalkException($"The tutorial is stuck at {position}");
            if (!Input.Inject.IsBusy && TakeStillGesture() is { } gesture)
            {
                Acting?.Invoke(position);
                yield return null;
                Perform(gesture);
            }

            yield return null;
        }
    }

    private static void Perform(Gesture gesture)
    {
        Input.Inject.Move(gesture.From);
        Input.Inject.Press();
        for (int frame = 1; gesture.To != gesture.From && frame <= DRAG_FRAMES; frame++)
            Input.Inject.Move(Vector2.Lerp(gesture.From, gesture.To, (float)frame / DRAG_FRAMES));
        Input.Inject.Release();
    }

    private Gesture? TakeStillGesture()
    {
        Gesture? gesture = GameFlowManager.IsChangingModes() ? null : TutorialPrompts.Find(side);
        if (gesture is not { } now || Vector2.Distance(now.From, m_Seen.From) + Vector2.Distance(now.To, m_Seen.To) > STILL_PIXELS)
            (m_Seen, m_SeenSince) = (gesture ?? default, Time.RealNow);
        if (Time.RealNow - m_SeenSince < READING_TIME)
            return null;
        m_Seen = default;
        return gesture;
    }
}
