namespace Ironvale.Game;

/// <summary>A chunk that plays as a certain faction in a certain game mode, and switches to both when its turn comes.</summary>
public sealed class TutorialChunkGameState : TutorialChunkBase
{
    /// <summary>None for any.</summary>
    [Authored] private Faction m_Faction;

    /// <summary>None for any.</summary>
    [Authored] private GameMode m_Mode;
    [Authored] private BattleSetupData m_BattleSetup = new();

    /// <summary>Switches at login already, so that no other mode is loaded first.</summary>
    [Authored] private bool m_ForceGameState;
    [Authored] private LoadingBackground m_LoadingScreen;
    [Authored, TextKey] private string m_LoadingScreenTitle = "";
    [Authored, TextKey] private string m_LoadingScreenText = "";

    public GameMode Mode => m_Mode;

    public BattleSetupData BattleSetup => m_BattleSetup;

    public LoadingBackground LoadingScreenBackground => m_LoadingScreen;

    public string LoadingScreenTitle => m_LoadingScreenTitle;

    public string LoadingScreenText => m_LoadingScreenText;

    public override bool IsValidOnInitialize() => ValidateKeys();

    public override bool IsValid() => ValidateKeys();

    public override bool CanStartSteps() => ValidateGameState();

    public bool ValidateGameState() =>
        (m_Faction == Faction.None || m_Faction == PlayerWallet.Get()!.GetPlayerFaction())
        && (m_Mode == GameMode.None || m_Mode == Modes.Current);

    public override bool SetGameStateInternal(bool force)
    {
        if (!(force || m_ForceGameState) || ValidateGameState())
            return false;
        PlayerWallet wallet = PlayerWallet.Get()!;
        Log.Info($"[Tutorial] {Name} making GameStateChange {Modes.Current}>{m_Mode} {wallet.GetPlayerFaction()}>{m_Faction}");
        wallet.SetPlayerFaction(m_Faction);
        if (m_Mode is GameMode.Battle or GameMode.BattleLite)
            BattleInitData.Get().SetupTutorialBattle(m_BattleSetup);

        // The button that ended the last chunk may have asked for this mode in this very frame, or for the map on the way to a battle.
        if (!GameFlowManager.IsHeadingFor(m_Mode))
            GameFlowManager.RedirectTo(m_Mode);
        return true;
    }
}
