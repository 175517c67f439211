/*
 * Checks how a Processor chooses between two actions of different priority. Fire never ends by
 * itself, while Darkness can run only as long as IsDark is set and outranks it. Requests only ask
 * for a change; Update carries it out, so each step is followed by updates before IsActive is
 * read.
 */
namespace Ironvale.Game.Tests;

public sealed class ProcessorTests : GameTest
{
    [Fact]
    public void A_gun_fires_until_its_power_goes_and_again_when_it_is_back()
    {
        SoldierUnit unit = World.Create("Gun").Add<SoldierUnit>();
        Processor processor = unit.GetProcessor();
        processor.Initialize(unit, CollectionOf(new Fire(), new Darkness()), TunableHandle.Create(new DesignTables(new EmptySheets(), static _ => { }), new SpellData()));
        // The test has to watch and switch the instances that the processor itself runs, so it
        // asks for them here.
        Fire fire = processor.GetAction<Fire>()!;
        Darkness darkness = processor.GetAction<Darkness>()!;

        processor.Update();
        processor.Update();
        Assert.Equal((true, false), (fire.IsActive, darkness.IsActive));

        darkness.IsDark = true;
        Assert.True(darkness.Request());
        Assert.False(fire.Request(), "What matters less has to wait");
        processor.Update();
        processor.Update();
        Assert.Equal((false, true), (fire.IsActive, darkness.IsActive));

        // Ends Darkness and also bars it from starting again, so a single update is enough to
        // bring Fire back.
        darkness.IsDark = false;
        processor.Update();
        Assert.Equal((true, false), (fire.IsActive, darkness.IsActive));
    }

    private static SOTunableCollection<UnitProcess> CollectionOf(params UnitProcess[] actions)
    {
        var list = new TunableList<UnitProcess>();
        // Fills the lists through their field names, as there is no asset to load them from. A
        // renamed field would make Find return null and the test fail here.
        AuthoredType.Of(list.GetType()).Find("m_References")!.Set(list, actions.ToList());
        var collection = new SOTunableCollection<UnitProcess>();
        AuthoredType.Of(collection.GetType()).Find("m_LocalLists")!.Set(collection, new List<TunableList<UnitProcess>> { list });
        return collection;
    }

    private sealed class Fire : Action2
    {
        public override bool IsActionDone() => false;
    }

    private sealed class Darkness : Action2
    {
        public bool IsDark { get; set; }

        public override Priority ActionPriority => Priority.Stun;

        public override bool CanDoAction() => IsDark;

        public override bool IsActionDone() => !IsDark;
    }

    private sealed class EmptySheets : ISheetSource
    {
        public byte[]? Read(string sheetName) => null;
    }
}
