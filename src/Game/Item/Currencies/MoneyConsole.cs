namespace DEZidaz.Currency;

/// <summary>Developer console command that adds coins.</summary>
public class MoneyConsole() : ConsoleCommands(new AddMoney())
{
    private sealed class AddMoney() : ZVConsole.Command("MoneyAdd")
    {
        public override string Help() => "Add Money <amount> - adds amount to the current total";

        public override void Execute(string[] inArguments)
        {
            if (!Money.pIsReady)
            {
                WriteLine("ERROR: Money object isn't ready.");
                return;
            }
            Money.AddMoney(inArguments.Length > 0 ? inArguments[0].Parse(0) : -1, true);
            WriteLine($"New Money Total is {Money.pGameCurrency}");
        }
    }
}
