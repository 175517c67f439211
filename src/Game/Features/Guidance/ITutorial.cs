namespace Ironvale.Game;

/// <summary>The steps that lead a new player.</summary>
public interface ITutorial
{
    /// <summary>A chunk is being played; queued screens wait.</summary>
    bool IsPlaying { get; }

    /// <summary>What loading screens show while a chunk leads the player.</summary>
    LoadingBackground LoadingBackground { get; }

    /// <summary>The player has learnt to build.</summary>
    bool IsBaseTutorialComplete { get; }

    /// <summary>Tells where the button stands that a step will point at.</summary>
    void RegisterTarget(string button, RectTransform target);

    bool BlocksInput { get; }

    /// <summary>A tutorial battle is being played; it has no countdown and no time limit.</summary>
    bool IsInTutorialBattle { get; }

    /// <summary>The present step waits for a certain button or for the end of a conversation.</summary>
    bool OwnsBackKey { get; }

    /// <summary>False when nobody is talking.</summary>
    bool AdvanceConversation();

    /// <summary>The opening battle once more, for a player who wants no download.</summary>
    bool SetUpBigBattle();

    /// <summary>The chunk that leads to this key is being played.</summary>
    bool InProgress(TutorialKey key);

    /// <summary>After the login; true when the tutorial itself has asked for a mode.</summary>
    bool Initialize();
}
