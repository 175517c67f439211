namespace Ironvale.Game;

/// <summary>Starts the story's conversations: before and after a camp, and on arriving at the base or the map.</summary>
public sealed class DialogueManager : LoadingClientBehaviour
{
    public const int NO_KEY = -1;

    private static DialogueManager? s_Singleton;

    private readonly ConvoStep m_ConvoHolder = new() { m_TutorialBGColor = new Color(0, 0, 0, 0.25f) };

    /// <summary>Starts the next conversation that is found, whatever keys the player has.</summary>
    [Authored] private bool m_UseCheatSkip;

    /// <summary>The conversation to play once the current battle is won; empty if there is none.</summary>
    [RunTime] public string m_PostBattleID = "";

    /// <summary>The last conversation before a battle. Another try at the same battle begins without it.</summary>
    private string m_ToldID = "";

    public static DialogueManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <param name="key">Granted when the conversation starts, unless it is <see cref="NO_KEY"/>.</param>
    public void StartConversation(string coreID, int key)
    {
        if (coreID.Length == 0 || TutorialHUD.Get() is not { } hud)
            return;
        if (!hud.IsConvoDone())
        {
            Log.Warning("Already running a conversation. Not Starting this one.");
            return;
        }

        if (DBManager.Tables.Dialogues.GetConversation(coreID) is not { } conversation)
        {
            Log.Error($"{Name} DialogueManager.StartConversation could not find corresponding conversation for ID.");
            return;
        }

        m_ConvoHolder.m_Data = conversation.ConversationBlock;
        m_ConvoHolder.StartDialogue();
        if (key == NO_KEY)
            return;
        PlayerWallet.Get()!.AddKey(key);
        ServerInterface.GiveKey(key, 1, removeAssociatedCurrencyModifiers: false);
    }

    public void CheckDialogue(GameMode mode)
    {
        if (mode is GameMode.Battle or GameMode.BattleLite)
            m_PostBattleID = "";
        if (PlayerWallet.Get() is not { } wallet)
            return;

        // A row's faction is the enemy's.
        foreach (PveMapData map in PveMapDB.GetValues().Where(map => map.m_Faction != wallet.GetPlayerFaction()))
        {
            (string coreID, int key) = ConversationOf(map, mode);
            if (coreID.Length == 0)
                continue;
            bool isDue = (map.m_RequiredCompleteID == 0 || wallet.HasKey(map.m_RequiredCompleteID)) && (key == NO_KEY || !wallet.HasKey(key));
            if (isDue || m_UseCheatSkip)
                StartConversation(coreID, key);
            m_UseCheatSkip = false;
            return;
        }
    }

    protected override void WhenCreated()
    {
        if (s_Singleton.Exists())
        {
            World.DestroyNow(Object);
            return;
        }

        s_Singleton = this;
        GameFlowManager.OnGameModeChanged += CheckDialogue;
    }

    protected override void WhenDestroyed() => GameFlowManager.OnGameModeChanged -= CheckDialogue;

    private (string CoreID, int Key) ConversationOf(PveMapData map, GameMode mode) => mode switch
    {
        GameMode.Battle or GameMode.BattleLite => (PrepareBattle(map), NO_KEY),
        GameMode.Base => (map.m_BaseDialogueCoreID, map.m_BaseDialogueCompleteKey),
        GameMode.WorldMap => (map.m_WorldMapDialogueCoreID, map.m_WorldMapDialogueCompleteKey),
        _ => ("", NO_KEY),
    };

    /// <summary>A camp tells its story until it has been won.</summary>
    /// <returns>The conversation before the battle, if this is the map being fought on.</returns>
    private string PrepareBattle(PveMapData map)
    {
        BattleInitData battle = BattleInitData.Get();

        // Without scouting there is no moment to talk: the clock is already running.
        if (battle.IsPvp() || battle.SkipPreBattle() || (battle.GetPveData() is { } fought && fought.m_ID != map.m_ID))
            return "";
        if (map.m_CompleteID != 0 && PlayerWallet.Get()!.HasKey(map.m_CompleteID))
            return "";
        if (map.m_PostBattleDialogueCoreID.Length > 0)
            m_PostBattleID = map.m_PostBattleDialogueCoreID;
        if (map.m_PreBattleDialogueCoreID == m_ToldID)
            return "";
        m_ToldID = map.m_PreBattleDialogueCoreID;
        return m_ToldID;
    }
}
