namespace Ironvale.Tests;

public sealed class BuilderTests : WholeGameTest
{
    [Fact]
    public void A_job_is_not_finished_for_diamonds_before_the_server_knows_it()
    {
        EnterBase();
        PlayerBuilding turret = Place("BDef_MGTurret");
        turret.BeginConstruction();
        turret.SetBuildingID(0);
        long diamonds = CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency);

        Assert.False(turret.DoInstantCompletion());
        Assert.Equal(diamonds, CurrencyManager.Instance.GetAmountOf(CurrencyType.HardCurrency));
    }

    [Fact]
    public void A_new_job_keeps_its_scaffold_when_the_last_one_has_just_ended()
    {
        EnterBase();
        PlayerBuilding building = Buildings.First(static one => !one.IsHQ());
        building.BeginConstruction();
        building.DoInstantCompletion();
        bool removed = false;
        building.OnConstructionTimerFinished += () => removed = true;

        building.BeginConstruction();
        Idle(5);

        Assert.False(removed);
    }

    [Fact]
    public void Amounts_held_back_for_another_request_cannot_be_spent()
    {
        EnterBase();
        long[] costs = new long[(int)FactionCurrency.NumTypes];
        costs[(int)FactionCurrency.Oil] = Oil;

        Action release = CurrencyManager.Instance.Reserve(CurrencyType.Oil, 1);
        Assert.False(CurrencyManager.Instance.CanAffordCosts(costs));
        release();
        Assert.True(CurrencyManager.Instance.CanAffordCosts(costs));
    }
}
