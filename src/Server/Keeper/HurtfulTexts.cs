/*
 * Removes an offending text from player names, alliance names, alliance descriptions and messages,
 * and reports the result in words. Erase runs the four searches in one transaction. A name counts
 * only if the whole of it matches, while a description or message matches on any part, and both
 * sides are lower-cased for the comparison. What gets reported is read before the rows change,
 * because afterwards they no longer match.
 */
namespace Ironvale.Server;

/// <summary>Erases a text wherever players have written it for others to read.</summary>
internal sealed class HurtfulTexts(Arrivals arrivals, Hub hub)
{
    /// <summary>A single letter would match nearly every message.</summary>
    private const int SHORTEST = 2;

    /// <summary>
    /// The envelope's data is itself JSON stored as a string, so it takes one json_extract to get
    /// that string and another to read the message in it. Using instr instead of like means that %
    /// and _ in the text stand for themselves.
    /// </summary>
    private const string LINES = "instr(lower(json_extract(json_extract(envelope, '$.data'), '$.Message')), lower(@text))";

    /// <summary>Returns what was erased, so that the keeper sees if it was too much.</summary>
    public string Erase(Transaction data, string text)
    {
        // Trimming counts only for the length: " a " is refused as one character, but "ab " is
        // searched with its space.
        if (text.Trim().Length < SHORTEST)
            throw new ArgumentException($"The text needs at least {SHORTEST} characters");

        // The steps run from left to right, so an alliance caught by both name and description is
        // already renamed when its description is reported: the one with id 7 then appears as
        // Alliance 7.
        string[] erased = [.. TakeNames(data, text), .. RenameAlliances(data, text), .. DeleteDescriptions(data, text), .. DeleteLines(data, text)];
        return erased.Length > 0
            ? string.Join(Environment.NewLine, erased)
            : throw new ArgumentException("No player or alliance has this name, and no message contains it");
    }

    /// <summary>The game asks players without a name for one at their next login.</summary>
    private string[] TakeNames(Transaction data, string name)
    {
        // "BOB" becomes "bob" and finds Bob, but not Bobby.
        string folded = name.ToLowerInvariant();
        string[] bearers = [.. data.All<string>("select userid from account where simulated = 0 and folded_name = @folded", new { folded })];
        foreach (Player player in bearers.Select(userId => PlayerStore.Load(data, userId)!))
        {
            Mentions.Remove(data, player);
            // The user id after the placeholder keeps the stored names of several nameless players
            // distinct.
            data.Change(
                "update account set name = @UNNAMED || userid, folded_name = @UNNAMED || userid where userid = @UserId",
                new { PlayerNameRules.UNNAMED, player.UserId });
            // Without a session and a connection the player has to log in again, which is when the
            // game asks for the name.
            Session.Close(data, player.UserId);
            hub.Disconnect(data, player.UserId);
            if (player.AllianceId != null)
                arrivals.Announce(data, player);
        }

        return Array.ConvertAll(bearers, userId => $"Player {userId} has to choose another name");
    }

    private static IEnumerable<string> RenameAlliances(Transaction data, string name)
    {
        var values = new { folded = name.ToLowerInvariant() };
        int[] bearers = [.. data.All<int>("select id from alliance where simulated = 0 and folded_name = @folded", values)];
        // The id makes the new name unique among renamed alliances. The folded name has to change
        // with it, since searches go by that column.
        data.Change("update alliance set name = 'Alliance ' || id, folded_name = 'alliance ' || id where simulated = 0 and folded_name = @folded", values);
        return bearers.Select(id => $"An alliance is now called Alliance {id}");
    }

    private static IEnumerable<string> DeleteDescriptions(Transaction data, string text)
    {
        const string MATCH = "where simulated = 0 and instr(lower(description), lower(@text))";
        string[] names = [.. data.All<string>($"select name from alliance {MATCH}", new { text })];
        data.Change($"update alliance set description = '' {MATCH}", new { text });
        // The alliance's log repeats changed values in Data2, so entries whose type ends in "
        // changed" would still show the text.
        data.Change(
            """
            delete from alliance_log
            where json_extract(entry, '$.Type') like '% changed' and instr(lower(json_extract(entry, '$.Data2')), lower(@text))
            """,
            new { text });
        return names.Select(name => $"The description of {name} is deleted");
    }

    private static IEnumerable<string> DeleteLines(Transaction data, string text)
    {
        string[] lines = [.. data.All<string>($"select json_extract(envelope, '$.data') from message where {LINES}", new { text })];
        data.Change($"delete from message where {LINES}", new { text });
        return lines.Select(line => MessageJson.ReadStored<AllianceChatRecord>(line)!).Select(line => $"Deleted message of {line.SenderName}: {line.Message}");
    }
}
