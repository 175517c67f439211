/*
 * Checks the chunks of the tutorial. Check gathers every chunk along with its source, the chunks
 * of the tutorial bundle as the chain, and the set of button targets that exist. Steps and battle
 * setups are checked for every chunk, but keys, gifts and asset references only for chunks of that
 * bundle. The helpers yield bare fault texts, and Check adds the file and key of the chunk to
 * each. All of them are lazy, so the work happens while the caller enumerates the problems.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Game;

namespace Ironvale.ContentBuild.Checks;

/// <summary>Every chunk of the tutorial can be reached and played to its end.</summary>
internal sealed class TutorialCheck : IContentCheck
{
    /// <summary>
    /// Must stay a constant, because CheckAssets matches against it in a pattern.
    /// </summary>
    private const string BUNDLE = TutorialManager.TUTORIAL_BUNDLE_NAME;

    /// <summary>The targets that code registers; all others need a tag in a template.</summary>
    private static readonly TutorialButton[] s_RegisteredByCode =
    [
        TutorialButton.Back, TutorialButton.BuildMGTurret, TutorialButton.OilProd, TutorialButton.BuildRadar, TutorialButton.StoreBundleItem,
        TutorialButton.StoreBundlePurchase, TutorialButton.CargoUnlock, TutorialButton.CargoUnlockNow, TutorialButton.CargoOpen,
        TutorialButton.CollectOilButton, TutorialButton.CollectAhievement, TutorialButton.UpgradeUnitOpenUnit, TutorialButton.RankUpUnit_OpenUnit,
        TutorialButton.BeginSupplyUnit, TutorialButton.CampaignNode, TutorialButton.HeroSelect, TutorialButton.UnitSelect, TutorialButton.UnitSlot,
    ];

    public IEnumerable<Problem> Check(ContentSet content)
    {
        (AssetSource Source, TutorialChunkBase Chunk)[] chunks = [.. content.All<TutorialChunkBase>()];
        // Required and duplicate keys are looked up only in this chain, so a chunk in another
        // bundle can't satisfy a requirement.
        TutorialChunkBase[] chain = [.. chunks.Where(static found => found.Source.Bundle == BUNDLE).Select(static found => found.Chunk)];
        // Tags on inactive objects count too, so a button that is hidden in its template is not
        // reported.
        HashSet<TutorialButton> targets =
        [
            .. s_RegisteredByCode,
            .. content.AllRoots().SelectMany(static found => found.Root.GetAllBelow<TagTutorialButton>(inactive: true)).Select(static tag => tag.Button),
        ];
        foreach (TutorialKey key in (TutorialKey[])[TutorialKey.PickNameBrask, TutorialKey.PickNameSkarn])
        {
            // No chunk exists to point at here, so the problem carries the name of the bundle in
            // place of a file.
            if (!chain.Any(chunk => chunk.Key == key))
                yield return new Problem(BUNDLE, $"{key}", "", "without this chunk the base tutorial never ends");
        }

        foreach ((AssetSource source, TutorialChunkBase chunk) in chunks)
        {
            IEnumerable<string> faults = CheckSteps(chunk, targets).Concat(CheckBattle(chunk, content.Tables));
            if (source.Bundle == BUNDLE)
                faults = faults.Concat(CheckKeys(chunk, chain)).Concat(CheckGifts(chunk, content.Tables)).Concat(CheckAssets(chunk, content));
            foreach (string fault in faults)
                yield return new Problem(source.File, $"{chunk.Key}", "", fault);
        }
    }

    private static IEnumerable<string> CheckSteps(TutorialChunkBase chunk, HashSet<TutorialButton> targets)
    {
        // An empty step does not end the method: the OfType calls below skip null, so the
        // remaining steps are still checked.
        if (chunk.Steps.Count == 0 || chunk.Steps.Contains(null))
            yield return "a chunk needs at least one step, and no empty ones";
        // The step is an index from zero: with three steps, 2 is the last that passes and 3 is
        // reported.
        if (chunk.GiveKeyAfterStep >= chunk.Steps.Count)
            yield return $"there is no step {chunk.GiveKeyAfterStep} to give the key after";
        // A tip step needs its target only when it frames it; otherwise its m_TargetType is
        // ignored.
        IEnumerable<TutorialButton> used = chunk.Steps.OfType<ButtonStep>().Select(static step => step.m_ButtonType)
            .Concat(chunk.Steps.OfType<TipStep>().Where(static step => step.m_FrameTarget).Select(static step => step.m_TargetType));
        // Except also removes duplicates, so a missing target that several steps use is reported
        // once for the chunk.
        foreach (TutorialButton target in used.Except(targets))
            yield return $"no template has a {nameof(TagTutorialButton)} for {target}";
        if (chunk.Steps.OfType<TipStep>().Any(static step => step.m_Tips.Length == 0))
            yield return "a tip step has no tips";
    }

    private static IEnumerable<string> CheckBattle(TutorialChunkBase chunk, DesignTables tables)
    {
        // Only a chunk that puts the game into one of the two battle modes has its setup checked;
        // others yield nothing.
        if (chunk is not TutorialChunkGameState { Mode: GameMode.Battle or GameMode.BattleLite, BattleSetup: var setup })
            yield break;
        if (!tables.PveMaps.Contains(setup.PVEMapData))
            yield return $"there is no battle \"{setup.PVEMapData}\"";
        foreach (string card in setup.Cards.Where(card => !tables.Soldiers.Contains(NameId.Of(card))))
            yield return $"there is no unit \"{card}\"";
        foreach (string spell in setup.Spells.Where(spell => !tables.Spells.Contains(NameId.Of(spell))))
            yield return $"there is no spell \"{spell}\"";
    }

    private static IEnumerable<string> CheckKeys(TutorialChunkBase chunk, TutorialChunkBase[] chain)
    {
        // The chunk is itself a member of the chain, so a count of one is normal and only a higher
        // one means a shared key.
        if (chunk.Key == TutorialKey.None || chain.Count(other => other.Key == chunk.Key) > 1)
            yield return "each chunk needs a key of its own";
        // Follows the required keys back to a chunk that requires none. The set ends the walk if
        // the keys form a circle: when A requires B and B requires A, the walk from A visits B,
        // then A, and reports B when it comes up again.
        HashSet<TutorialKey> visited = [];
        for (TutorialKey key = chunk.RequiredKey; key != TutorialKey.None;)
        {
            // A repeated key and a key that no chunk of the chain has are reported alike, and the
            // walk stops because there is nothing further to follow.
            if (!visited.Add(key) || Array.Find(chain, other => other.Key == key) is not { } required)
            {
                yield return $"the required key {key} can't be earned";
                yield break;
            }

            key = required.RequiredKey;
        }
    }

    private static IEnumerable<string> CheckGifts(TutorialChunkBase chunk, DesignTables tables)
    {
        // A disabled gift does not count as given, so a step that clears it is reported below.
        string[] given = [.. tables.TutorialGifts.ByTutorialKey((int)chunk.Key).Where(static gift => gift.Enabled != 0).Select(static gift => gift.ID)];
        string[] cleared = [.. chunk.Steps.OfType<ButtonStep>().SelectMany(static step => step.m_GiftsToClear)];
        // Compares both ways: gifts that are given but not cleared, then gifts that are cleared
        // but not given.
        return given.Except(cleared).Select(static gift => $"no button step clears {gift}")
            .Concat(cleared.Except(given).Select(static gift => $"{gift} is not a gift of this chunk"));
    }

    /// <summary>Chunks are read at login; a reference into a bundle that is not loaded then would silently stay empty.</summary>
    private static IEnumerable<string> CheckAssets(TutorialChunkBase chunk, ContentSet content) =>
        from step in chunk.Steps.OfType<TutorialStep>()
        let commands = step.m_StartCommands.m_Commands.Concat(step.m_EndCommands.m_Commands)
        let values = AuthoredType.Of(step.GetType()).Members.Select(member => member.Get(step)).Concat(commands.Select(command => command.m_Obj1))
        from asset in values.OfType<EngineObject>()
        where asset is not Sprite && !content.Assets[asset.Name].Any(source => source.Bundle is BUNDLE or Packing.PackedNames.RESOURCES)
        select $"{asset.Name} must be in the bundle \"{BUNDLE}\"";
}
