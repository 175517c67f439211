/*
 * Builds new players from the configured currency, cards, keys and starting buildings. Create
 * picks an id, writes the account row and the password's hash, has Make build the state, then
 * stores it and sends the welcome mail. Make takes no transaction, so it can also build a player
 * who has no account.
 */
namespace Ironvale.Server;

/// <summary>Creates accounts from the settings and the starting buildings sheet.</summary>
internal sealed class NewAccounts(DesignTables tables, ServerSettings settings, Calendars calendars)
{
    /// <summary>
    /// Lacks l, o, 0 and 1, which are easily misread. The 32 characters in 8 places give 32^8,
    /// about 1.1 trillion ids.
    /// </summary>
    private const string ID_LETTERS = "abcdefghijkmnpqrstuvwxyz23456789";
    private const int ID_LENGTH = 8;

    public Player Create(Transaction data, string passwordHash, long now, bool skipTutorial)
    {
        string userId = Dice.Shared.GetString(ID_LETTERS, ID_LENGTH);
        string name = PlayerNameRules.UNNAMED + userId;
        // The 0 in last_seen lasts until Session.Touch writes a real time.
        data.Change(
            "insert into account (userid, name, folded_name, created, last_seen) values (@userId, @name, @name, @now, 0)",
            new { userId, name, now });
        Credentials.Add(data, userId, passwordHash, now, settings.PasswordsPerAccount, isUsed: true);
        Player player = Make(userId, name, now, skipTutorial);
        PlayerStore.Add(data, player);
        Mailbox.Put(data, userId, settings.NewAccount.WelcomeMail, now, settings.MailDays);
        return player;
    }

    /// <summary>Creates the initial player state, without an account.</summary>
    public Player Make(string userId, string name, long now, bool skipTutorial = true)
    {
        var player = new Player { UserId = userId, Name = name, Belongings = new(), Sides = [new(), new()] };
        foreach ((FactionCurrency slot, long amount) in settings.NewAccount.Currency)
            player.Wallet.Change(slot, amount, "new account");
        foreach (string card in settings.NewAccount.Cards)
            player.Belongings.Cards.Add(card, Card.Make(tables, card));
        // A key listed twice in the settings would make Add throw, as would a card above.
        foreach (int key in skipTutorial ? settings.NewAccount.Keys : [])
            player.Belongings.Keys.Add(key, 1);
        foreach (StartingBuildings row in tables.StartingBuildings.GetValues())
        {
            // The first pump and the first turret are there for the tutorial's lessons.
            BuildingData building = tables.Buildings.Get(row.BuildingID)!;
            // All three conditions must hold, so a level 2 turret or one that can't be moved is
            // placed even when the tutorial is skipped.
            bool isForLesson = building is { m_Level: 1, m_Role: BuildingRole.Resource or BuildingRole.Turret } && building.CanMove();
            if (!skipTutorial || !isForLesson)
                player.AddBuilding(building, row.X, row.Z, now);
        }

        FreeCrates.Begin(player, settings, now);
        calendars.Begin(player, now);
        return player;
    }
}
