namespace Ironvale.Game.Tests;

public sealed class AccountStorageTests : GameTest
{
    private const string KEY = "PLAYER_PASS_PREFS";

    [Theory]
    [InlineData(null, "plain")]
    [InlineData("newer", "newer")]
    public void A_password_in_the_plain_store_moves_out_without_replacing_a_protected_one(string? stored, string expected)
    {
        Prefs.SetText(KEY, "plain");
        if (stored != null)
            AccountsManager.SetBraskPlayerPassword(stored);
        Assert.Equal(expected, AccountsManager.GetBraskPlayerPassword());
        Assert.Equal(expected, Secrets.Get(KEY));
        Assert.False(Prefs.Has(KEY));
    }
}
