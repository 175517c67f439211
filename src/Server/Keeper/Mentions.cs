/*
 * Replaces a player's name with the placeholder in data that belongs to others. One SQL batch
 * handles logs, messages and alliance agendas, and then the players whose sides contain the user
 * id are loaded, changed and saved one by one. Some records hold no id and are matched by name, so
 * the player passed in must still carry the old one.
 */
namespace Ironvale.Server;

/// <summary>A player's name in what the server keeps for others.</summary>
internal static class Mentions
{
    /// <summary>Simulated members greet and thank players by name.</summary>
    private const string REMOVE = """
        update log set item = json_set(item, '$.Name', @UNNAMED) where json_extract(item, '$.Opponent') = @UserId;
        update alliance_log set entry = json_set(entry, '$.Data1', @UNNAMED) where json_extract(entry, '$.Data1') = @Name;
        update alliance_log set entry = json_set(entry, '$.Data3', @UNNAMED) where json_extract(entry, '$.Data3') = @Name;
        update message set envelope = json_set(envelope, '$.data', json_set(json_extract(envelope, '$.data'), '$.SenderName', @UNNAMED))
        where json_extract(json_extract(envelope, '$.data'), '$.SenderID') = @UserId;
        delete from message where instr(json_extract(json_extract(envelope, '$.data'), '$.Message'), @Name)
            and json_extract(json_extract(envelope, '$.data'), '$.SenderID') in (select userid from account where simulated = 1);
        update alliance set agenda = json_remove(agenda, '$.Cues')
        where exists (select * from json_each(agenda, '$.Cues') where json_extract(value, '$.Argument') = @Name)
        """;

    /// <summary>The others keep their battles and invaders, but see them without the name.</summary>
    public static void Remove(Transaction data, Player player)
    {
        string userId = player.UserId;
        // Messages the player sent stay under the placeholder, but simulated members' messages
        // containing the name are deleted, as it stands in the middle of their text. One cue with
        // the name costs an alliance all its cues.
        data.Change(REMOVE, new { player.UserId, player.Name, PlayerNameRules.UNNAMED });
        // This search for the id as plain text is only a first selection: "12" also finds "123".
        // The exact comparison follows for each side.
        string[] others =
            [.. data.All<string>("select userid from player where userid <> @userId and (instr(side0, @userId) or instr(side1, @userId))", new { userId })];
        foreach (Player other in others.Select(id => PlayerStore.Load(data, id)!))
        {
            foreach (Side side in other.Sides)
                Remove(side, userId);
            PlayerStore.Save(data, other);
        }
    }

    private static void Remove(Side side, string userId)
    {
        foreach (Invasion invasion in side.Invasions.Values.Where(invasion => invasion.Opponent?.UserId == userId))
        {
            // The name is stored twice, in the opponent and in its record, and both have to
            // change. The filter has already ruled out a null opponent.
            invasion.Opponent!.Name = PlayerNameRules.UNNAMED;
            invasion.Opponent.Record.name = PlayerNameRules.UNNAMED;
        }

        // A changed raid is a new object that must be put back at its index. ToArray completes the
        // reading before the loop replaces entries in the same collection.
        foreach ((int i, Raid raid) in side.Raids.Index().Where(entry => entry.Item.AttackerId == userId).ToArray())
            side.Raids[i] = raid with { AttackerName = PlayerNameRules.UNNAMED };
    }
}
