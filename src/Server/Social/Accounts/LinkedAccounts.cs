/*
 * Serves two anonymous routes that tie a platform id to an account. Find gives a device a new
 * password for the linked account, and Link stores the tie after checking one of the account's
 * passwords. Database work runs through the ledger, and both answer through Describe, whose blank
 * form means that nothing was found or the link was refused.
 */
namespace Ironvale.Server;

/// <summary>
/// Links a game account to a platform sign-in, so that another device can find it. The platform id must be unguessable, since it grants
/// access to the account.
/// </summary>
internal sealed class LinkedAccounts(Ledger ledger, ServerSettings settings, GameClock clock)
{
    private const int FIRST_BATTLE_DONE = 100;
    private const int SHORTEST_ID = 20;

    /// <summary>Every device gets its own password.</summary>
    [HandlesAnonymous(Routes.SOCIAL_LINK_GET)]
    public async Task<BaseServerResponse> Find(GetSocialLinkRequest body)
    {
        // Made and hashed before the ledger is entered, so the transaction doesn't include the
        // hashing. If no link is found, the password is simply dropped.
        string password = Secrets.Text(Secrets.PASSWORD_LENGTH);
        string hash = Secrets.Hash(password);
        return await ledger.Run(data =>
        {
            string? userId = data.First<string>(
                "select userid from link where platform = @platform and platform_id = @platform_id", new { body.platform, body.platform_id });
            if (userId == null)
                return Describe(null, "");

            // Stored as unused, so it counts against the limit for unused passwords and can't push
            // out one that a device logs in with.
            Credentials.Add(data, userId, hash, clock.Now, settings.PasswordsPerAccount, isUsed: false);
            return Describe(PlayerStore.Load(data, userId), password);
        });
    }

    [HandlesAnonymous(Routes.SOCIAL_LINK_SET)]
    public async Task<BaseServerResponse> Link(SetSocialLinkRequest body)
    {
        // An unknown account gives an empty array, so no password matches and the request is
        // refused like one with a wrong password.
        string[] hashes = await ledger.Run(data => Credentials.Of(data, body.userid));
        if (body.platform is not (GameWire.FIRST_PARTY_PLATFORM or GameWire.SOCIAL_PLATFORM)
            || body.platform_id.Length < SHORTEST_ID
            || !hashes.Any(hash => Secrets.Match(body.password, hash)))
            return Describe(null, "");

        return await ledger.Run(data =>
        {
            // Removes the account's earlier id on this platform, so that linking it to a second id
            // leaves only the second. The replace below then takes over a conflicting row, such as
            // one that ties the id to another account.
            data.Change("delete from link where platform = @platform and userid = @userid", new { body.platform, body.userid });
            data.Change("insert or replace into link values (@platform, @platform_id, @userid)", new { body.platform, body.platform_id, body.userid });
            return Describe(PlayerStore.Load(data, body.userid), body.password);
        });
    }

    /// <summary>
    /// A null player gives an empty id and name and level 0.
    /// </summary>
    private static SocialLinkResponse Describe(Player? player, string password) => new()
    {
        userid = player?.UserId ?? "",
        password = password,
        username = player?.Name ?? "",
        level = player?.Level ?? 0,
        error = "",
        bigBattleComplete = player?.Owns(FIRST_BATTLE_DONE) ?? false,
    };
}
