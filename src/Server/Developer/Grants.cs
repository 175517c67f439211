using System.Globalization;

namespace Ironvale.Server;

/// <summary>Gives developers what they need to try something out.</summary>
internal sealed class Grants(DesignTables tables)
{
    [Answers("/dev/playerInfo", ForDevelopers = true)]
    public object GetPlayer(Request request)
    {
        Player? player = PlayerStore.Load(request.Data, request.Body.Text("pid"));
        return new { playerInfo = new { name = player?.Name ?? "", level = player?.Level ?? 0 } };
    }

    [Answers("/dev/setBuildingProductionPercent", ForDevelopers = true)]
    public object? SetProduction(Request request)
    {
        if (request.Player.Played.Buildings.TryGetValue(request.Body.Int("buildingID"), out Building? building)
            && tables.ResourceProduction.TryGet(building.Type, out ResourceProduction? producer))
        {
            building.Produced = Math.Clamp(request.Body.Float("percent"), 0, 100) / 100 * producer.m_ProductionCapacity;
            building.CountedAt = request.Now;
        }

        return null;
    }

    [Answers("/dev/giveUnit", ForDevelopers = true)]
    public object? GiveCards(Request request)
    {
        Loot.AddCards(tables, request.Player, Check(request.Body.Text("id")), Math.Max(0, request.Body.Int("amount")));
        return null;
    }

    [Answers("/dev/addUnitsByLevel", ForDevelopers = true)]
    public object GiveCardsByLevel(Request request)
    {
        Player player = request.Player;
        var given = new Dictionary<string, object>();
        foreach (Fields wish in request.Body.Objects("units"))
        {
            string name = wish.Text("coreid");
            int amount = Math.Max(0, wish.Int("amount"));
            object record;
            if (tables.Items.Contains(name))
            {
                player.Belongings.Items[name] = amount;
                record = Records.OfItem(name, amount);
            }
            else
            {
                Card card = player.Belongings.Cards[Check(name)] = Card.Make(tables, name);
                (card.Level, card.Spare) = (Math.Max(1, wish.Int("level")), amount);
                record = Records.Of(name, card);
            }

            given.Add(given.Count.ToString(CultureInfo.InvariantCulture), record);
        }

        return new { units = given };
    }

    [Answers("/dev/rankup_all_unit", ForDevelopers = true)]
    public object RankUpAll(Request request)
    {
        foreach ((string name, Card card) in request.Player.Belongings.Cards)
        {
            if (tables.Rankups.Get(name, card.Rank + 1) != null)
                card.Rank++;
        }

        return new
        {
            units = request.Player.Belongings.Cards.ToDictionary(card => card.Key, card => Records.Of(card.Key, card.Value)),
        };
    }

    [Answers("/fake/error", ForDevelopers = true)]
    public object Fail(Request request) => throw new Refusal("asked for");

    private string Check(string name) => tables.GetCardDataByName(name) != null ? name : throw new Refusal("no such card");
}
