using System.Collections;

namespace Ironvale.Game.Developer;

/// <summary>A battle of the tutorial as a new player meets it: with lent cards, its script and its milder damage.</summary>
internal static class Lesson
{
    /// <summary>Null for battles that players fight with a squad of their own.</summary>
    public static TutorialChunkGameState? Find(PveMapData map) => TutorialManager.LoadChunks().OfType<TutorialChunkGameState>()
        .FirstOrDefault(chunk => chunk.BattleSetup.PVEMapData == map.m_ID && chunk.BattleSetup.SkipPreBattle);

    /// <summary>Until the next login, the player has only played what comes before the lesson.</summary>
    public static IEnumerator Enter(TutorialChunkGameState lesson)
    {
        BattleInitData.Get().SetupTutorialBattle(lesson.BattleSetup);
        GameFlowManager.SetGameModeInternal(lesson.Mode);

        // Outside of its mode, the lesson would request that itself, which needs downloaded content.
        yield return Wait.Until(() => Modes.Current == lesson.Mode);
        List<TutorialKey> ahead = [lesson.Key];
        foreach (TutorialChunkBase chunk in TutorialManager.LoadChunks().Where(chunk => ahead.Contains(chunk.RequiredKey)))
            ahead.Add(chunk.Key);
        PlayerWallet.Get()!.CheatForgetKeys(ahead);
        TutorialManager.Create().Initialize([lesson]);
        yield return Wait.Until(static () => !Modes.IsChanging);
    }

    /// <summary>The lessons would go on in later battles, whose players have finished them.</summary>
    public static void End() => World.DestroyNow(TutorialManager.Get()?.Object);
}
