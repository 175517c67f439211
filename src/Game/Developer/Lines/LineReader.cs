namespace Ironvale.Game.Developer;

/// <summary>Collects all lines from the content: the tutorial as it plays, the conversations of the tips, and those of the camps.</summary>
internal static class LineReader
{
    /// <summary>The opening battle's script comes with its map.</summary>
    private const string OPENING_BUNDLE = "level/opening";

    public static List<Line> Read() =>
    [
        .. InPlayingOrder(TutorialManager.LoadChunks()).SelectMany(ReadChunk)
            .Concat((BraskABM.Instance.LoadAllAssets<ConvoStep>(TipsManager.TIP_BUNDLE_NAME) ?? []).SelectMany(ReadStep))
            .Concat(PveMapDB.GetValues().SelectMany(ReadMap))
            .Where(static line => line.Key.Trim().Length > 0)
            .DistinctBy(static line => line.Key),
    ];

    /// <summary>As <see cref="TutorialManager.GetNextChunk"/> picks them for a player who takes both sides' lessons.</summary>
    private static IEnumerable<TutorialChunkBase> InPlayingOrder(List<TutorialChunkBase> chunks)
    {
        HashSet<TutorialKey> owned = [TutorialKey.None];
        while (chunks.Where(chunk => owned.Contains(chunk.RequiredKey)).MaxBy(static chunk => chunk.GetPriority()) is { } next)
        {
            chunks.Remove(next);
            owned.Add(next.Key);
            yield return next;
        }
    }

    private static IEnumerable<Line> ReadChunk(TutorialChunkBase chunk)
    {
        IEnumerable<TutorialChunkBase> scripts = BraskABM.Instance.LoadAllAssets<TutorialChunkBase>(OPENING_BUNDLE) ?? [];
        IEnumerable<Line> lines = scripts.Where(script => script.Key == chunk.Key)
            .Append(chunk).SelectMany(static part => part.Steps).OfType<TutorialStep>().SelectMany(ReadStep);
        return chunk is TutorialChunkGameState staged ? lines.Prepend(new Line.Card(staged)) : lines;
    }

    private static IEnumerable<Line> ReadMap(PveMapData map) =>
        from conversation in new[] { map.m_WorldMapDialogueCoreID, map.m_PreBattleDialogueCoreID, map.m_PostBattleDialogueCoreID, map.m_BaseDialogueCoreID }
        from row in DBManager.Tables.Dialogues.GetConversation(conversation)?.ConversationBlock ?? []
        select new Line.Spoken(row);

    /// <summary>Steps of any class hold their texts in public fields.</summary>
    private static IEnumerable<Line> ReadStep(TutorialStep step) => step.GetType().GetFields().SelectMany(field => field.GetValue(step) switch
    {
        TutorialTips.Data tip => [new Line.Tip(tip)],
        TutorialTips.Data[] tips => tips.Select(static tip => new Line.Tip(tip)),
        List<DialogueData> rows => rows.Select(static row => new Line.Spoken(row)),
        _ => Enumerable.Empty<Line>(),
    });
}
