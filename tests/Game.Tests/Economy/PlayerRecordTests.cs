/*
 * Checks that reading a player's record drops the broken entries, logs an error for each and keeps
 * the rest, and that a card's "new" mark is off at first and follows SetNew and ClearNew.
 */
namespace Ironvale.Game.Tests;

public sealed class PlayerRecordTests : GameTest
{
    [Fact]
    public void An_invalid_entry_is_skipped_and_the_others_are_read()
    {
        // Three entries are broken: building 1 is a string, building 3 has an object as its start
        // time, and unit b is an array. The null in building 2 does not cost it its place.
        const string RECORD = """
            {"userid":"me","buildings":{"1":"x","2":{"buildingType":"BBuild_HQ01","x":null},"3":{"startTime":{}}},
                "units":{"a":{"coreid":"Troop_Deckhand"},"b":[]}}
            """;

        var player = ServerInterface.SafeDeserialize<PlayerUpdate>(RECORD);

        Assert.Equal("me", player?.userid);
        Assert.Equal(["2"], player!.buildings!.Keys);
        Assert.Equal(["a"], player.units!.Keys);
        Assert.Equal(3, Problems.Count());
        // Writing the result and reading it again must not bring the skipped buildings back.
        Assert.Equal(["2"], Json.Read<PlayerUpdate>(Json.Write(player))!.buildings!.Keys);
    }

    [Fact]
    public void A_card_that_was_looked_at_is_no_longer_new()
    {
        var card = new RosterUnit();
        Assert.False(card.IsNew());

        card.SetNew();
        Assert.True(card.IsNew());

        card.ClearNew();
        Assert.False(card.IsNew());
    }
}
