using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Plays one tutorial chunk at a time, and asks for the next one whenever something happens that may make one valid.</summary>
public sealed class TutorialChunkPlayer : BaseLoadingBehaviour
{
    private static TutorialChunkPlayer? s_Singleton;

    private TutorialChunkBase? m_Chunk;

    /// <summary>Goes on after the guidance that the player has asked for meanwhile.</summary>
    private TutorialChunkBase? m_Invitation;
    private bool m_UpdateChunk = true;
    private bool m_HasGivenTip;

    public override int Order => 500;

    /// <summary>No chunk begins in a replay, before a story that is being told has ended, or while the game waits for the server.</summary>
    private bool MustWait => m_Chunk?.IsStarted() != true
        && (Modes.InReplay || TutorialHUD.Get()?.IsConvoDone() == false || LoadingScreenManager.Instance is { IsOverlayActive: true });

    public static TutorialChunkPlayer? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public static bool IsPlaying() => Get()?.m_Chunk != null;

    /// <summary>False during an invitation too, which leaves everything else to the player.</summary>
    public static bool IsGuiding() => IsPlaying() && Get()!.GetInvitation() == null;

    /// <summary>One later tip is enough until the player goes somewhere else.</summary>
    public static bool HasGivenTip() => Get()?.m_HasGivenTip == true;

    public static bool IsPlayingChunk(TutorialKey key) => Get()?.m_Chunk?.Key == key;

    /// <summary>During most steps, the back key would close what the lesson needs.</summary>
    public static bool BlocksBackKey() =>
        TutorialInputBlocker.Get() is { m_IsBlocking: true } || Get()?.m_Chunk?.GetCurrentStep() is ButtonStep or ConvoStep;

    /// <summary>True once the player has chosen a name. Developer scenes run without a manager, and so without a tutorial.</summary>
    public static bool IsBaseTutorialComplete() =>
        TutorialManager.Get() == null || (HasPlayed(TutorialKey.PickNameBrask) && HasPlayed(TutorialKey.PickNameSkarn));

    /// <summary>Plays a copy of the chunk, unless one is playing.</summary>
    public static void SetChunk(TutorialChunkBase chunk)
    {
        if (Get() is { m_Chunk: null } player)
            player.Play(chunk.CreateInstance());
    }

    /// <summary>Plays an initialized copy, during an invitation too.</summary>
    public static void SetExistingChunk(TutorialChunkBase chunk)
    {
        if (Get() is not { } player || IsGuiding())
        {
            Log.Error("[Chunkplayer] We are currently running a chunk");
            return;
        }

        player.GetInvitation()?.Withdraw();
        player.m_Invitation = player.m_Chunk;
        player.Play(chunk);
    }

    public TutorialChunkBase? GetCurrentChunk() => m_Chunk;

    public TutorialKey GetCurrent() => m_Chunk?.Key ?? TutorialKey.None;

    public void SkipChunk(TutorialKey key)
    {
        PlayerWallet.Get()!.AddTutorialKey((int)key);
        TutorialGiftManager.Instance.Reveal(key);
        if (m_Chunk?.Key == key)
            m_Chunk.Skip();
    }

    public void SkipCurrentChunk()
    {
        if (m_Chunk != null)
            SkipChunk(m_Chunk.Key);
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenEnabled()
    {
        PlayerBaseConstructionManager.OnBuildingConstructionComplete += LookAgain;
        ScreenManager.OnScreenOpened += LookAgain;
        ScreenManager.OnScreenClosed += LookAgain;
    }

    protected override void WhenDisabled()
    {
        PlayerBaseConstructionManager.OnBuildingConstructionComplete -= LookAgain;
        ScreenManager.OnScreenOpened -= LookAgain;
        ScreenManager.OnScreenClosed -= LookAgain;
    }

    protected override void AfterFrame()
    {
        if (!IsPostLoad || MustWait)
            return;

        // The transition that loaded this scene may still be closing, or another one may be queued behind it.
        if (m_UpdateChunk && !Modes.IsChanging)
        {
            m_UpdateChunk = false;
            TryGetNewChunk();
        }

        m_Chunk?.Update();
        m_HasGivenTip |= m_Chunk is TutorialChunkConditional { IsOnRails: false } && m_Chunk.InProgress();
        if (m_Chunk?.IsDone() != true)
            return;
        World.Destroy(m_Chunk);
        m_Chunk = m_Invitation;
        m_Invitation = null;
        TutorialSkip.Get()?.SetSkipActive();
        TryGetNewChunk();

        // No frame without the tutorial's lock lies between two chunks.
        m_Chunk?.Update();
    }

    private static bool HasPlayed(TutorialKey key) => TutorialManager.Owns(key) && !IsPlayingChunk(key);

    private InviteStep? GetInvitation() => m_Chunk?.GetCurrentStep() is InviteStep step && step.IsStarted() ? step : null;

    private void Play(TutorialChunkBase chunk)
    {
        m_Chunk = chunk;
        Enabled = true;
    }

    private void LookAgain(object cause) => m_UpdateChunk = true;

    private void TryGetNewChunk()
    {
        if (m_Chunk != null)
            return;
        TutorialChunkBase? next = TutorialManager.Get()?.RequestNextChunkInstance();
        if (!Modes.IsChanging)
        {
            m_Chunk = next;
            return;
        }

        // This scene is on its way out; the next one's player requests the chunk again. The loading screen may have opened for the chunk before.
        World.Destroy(next);
        Enabled = false;
        LoadingScreen.RefreshBackground();
    }
}
