/*
 * Writes small unit files and tables into a temporary folder and checks the assets that
 * BattleTemplates makes of them. The constructor lays down what both tests need: a building in the
 * table and the kind Turret, from which its card inherits. A test then adds the card Def_Gun and
 * calls Build, which indexes the parsed results by name. Names start with B or S, as a unit yields
 * one set of assets for each side.
 */
using Ironvale.ContentBuild.Data;
using Ironvale.Engine;

namespace Ironvale.ContentBuild.Tests;

/// <summary>How unit files become templates and behaviour assets.</summary>
public sealed class BattleTemplateTests : IDisposable
{
    private readonly string m_Folder = Directory.CreateTempSubdirectory().FullName;

    public BattleTemplateTests()
    {
        Game.GameWorld.Register();
        Write("data/soldiers.csv", "Name,Faction\n");
        // Def_Gun has an empty Power cell, so the kind's behaviour with the condition "if":
        // "Power" must not appear in the result.
        Write("data/buildings.csv", "Name,Depth,Range,Power\nDef_Gun,2,9,\n");
        Write("units/kinds/Turret.json", """
            { "base": "Unit_Building",
              "defaults": { "BaseAttackAction2": { "m_Arc": 30, "m_Range": 1 } },
              "behaviours": { "Death": "DeathAction2", "Intro": "IntroAction2", "Power": { "type": "PowerAction2", "if": "Power" },
                              "...": "", "Idle": "IdleAction2" } }
            """);
    }

    [Fact]
    public void A_card_adds_to_its_kind_and_each_side_gets_its_own_values()
    {
        Write("units/Def_Gun.json", """
            { "like": "Turret",
              "behaviours": {
                "Attack": { "type": "AttackAction2", "rank": 2, "m_Range": "{Range}", "m_ActionOnHit": "#Stun",
                            "m_ProjectilePrefab": "Shot_Rivet|Shot_Stamp" },
                "Intro": null,
                "Death": "HQDeathAction2" },
              "pushed": { "Stun": "StunAction2" } }
            """);

        Dictionary<string, ContentNode> assets = Build();

        IReadOnlyList<ContentNode> lists = assets["SDef_Gun_Battle01"]["set"]!.Fields[0].Value.Items;
        // The order comes from the kind: the card's additional Attack takes the place of "...",
        // before Idle. Intro is gone because the card sets it to null.
        Assert.Equal(
            [("SDef_Gun_Death", ""), ("SDef_Gun_Attack", "Rank_From2"), ("SDef_Gun_Idle", "")],
            lists.Select(static list => (list["m_References"]!.Items[0].Text, list["m_Requirement"]!.Text)));
        ContentNode attack = assets["SDef_Gun_Attack"];
        // The arc of 30 is the default given for BaseAttackAction2, the range of 9 comes from the
        // table and beats the default of 1, and #Stun resolves to this side's own asset.
        Assert.Equal((30, 9, "SDef_Gun_Stun"), (attack["m_Arc"]!.AsNumber<int>(), attack["m_Range"]!.AsNumber<int>(), attack["m_ActionOnHit"]!.Text));
        // In "Shot_Rivet|Shot_Stamp" the first value goes to B and the second to S. The node also
        // keeps its line in the card's file.
        Assert.Equal(("Shot_Stamp", 4), (attack["m_ProjectilePrefab"]!.Text, attack["m_ProjectilePrefab"]!.Line));
        Assert.Equal("Shot_Rivet", assets["BDef_Gun_Attack"]["m_ProjectilePrefab"]!.Text);
        Assert.Equal("HQDeathAction2", assets["BDef_Gun_Death"]["asset"]!.Text);
        Assert.False(assets["BDef_Gun_Stun"]["m_Allowed"]!.AsFlag());
    }

    [Theory]
    [InlineData("\"like\": \"Tower\"")]
    [InlineData("\"like\": \"Def_Gun\"")]
    [InlineData("\"like\": \"Turret\", \"behaviors\": {}")]
    [InlineData("\"like\": \"Turret\", \"behaviours\": { \"Move\": null }")]
    [InlineData("\"like\": \"Turret\", \"behaviours\": { \"Attack\": \"AtackAction2\" }")]
    [InlineData("\"like\": \"Turret\", \"behaviours\": { \"Attack\": { \"type\": \"AttackAction2\", \"m_ActionOnHit\": \"#Stun\" } }")]
    public void A_fault_is_reported_with_file_and_line(string secondLine)
    {
        Write("units/Def_Gun.json", "{\n" + secondLine + " }");

        ContentException fault = Assert.Throws<ContentException>(Build);

        Assert.Equal(("units/Def_Gun.json", 2), (fault.File, fault.Line));
    }

    public void Dispose() => Directory.Delete(m_Folder, recursive: true);

    /// <summary>
    /// Make runs here as well, so faults that only show while an asset is written surface from this
    /// call. Two assets of one name would make ToDictionary throw.
    /// </summary>
    private Dictionary<string, ContentNode> Build() =>
        new BattleTemplates().Find(m_Folder, m_Folder).ToDictionary(static file => file.Name, static file => ContentNode.Parse(file.Source, file.Make()));

    private void Write(string file, string text)
    {
        string path = Path.Combine(m_Folder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
