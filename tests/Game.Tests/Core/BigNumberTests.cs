namespace Quorvane.Tests.Core;

public class BigNumberTests
{
    private const long One = BigNumber.RawOne;

    private static readonly BigNumber LargestFast = BigNumber.FromRawFast(long.MaxValue);

    [Fact]
    public void Products_round_down_and_quotients_toward_zero()
    {
        var third = BigNumber.One / 3;

        Assert.Equal(One / 3, third.RawBI);
        Assert.Equal(-One / 3, (-1 / (BigNumber)3).RawBI);
        Assert.Equal(-0.5, -1.5 * third);
        Assert.Equal(-1, (-0.5 * BigNumber.FromRawFast(1)).RawBI);
        Assert.Equal(100 * (One / 10), (100 * (BigNumber)0.1f).RawBI);
    }

    [Theory]
    [InlineData(0, "0")]
    [InlineData(-3313, "-3313")]
    [InlineData(9999, "9999")]
    [InlineData(14_000, "14\u00a0000")]
    public void A_price_reads_like_the_purse_that_pays_it(int amount, string text)
    {
        Assert.Equal(text, amount.GetFullString());
        Assert.Equal(text, ((BigInteger)amount).GetMoneyString());
    }

    /// <summary>Every operator has a 64-bit path and a general one; both must agree, also at the boundary.</summary>
    [Fact]
    public void Arithmetic_agrees_with_exact_integers_at_every_size()
    {
        var random = new RandomSource(7);
        for (var i = 0; i < 20_000; i++)
        {
            BigInteger a = Draw(), b = Draw();
            BigNumber x = BigNumber.FromRawBI(a), y = BigNumber.FromRawBI(b);

            Assert.Equal(a + b, (x + y).RawBI);
            Assert.Equal(a - b, (x - y).RawBI);
            Assert.Equal((a * b) >> 20, (x * y).RawBI);
            if (b != 0)
                Assert.Equal((a << 20) / b, (x / y).RawBI);
            Assert.Equal(a.CompareTo(b) < 0, x < y);
            Assert.Equal(a == b, x == y);
        }

        // Raw values of every length up to 68 bits, so that results cross the 64-bit boundary both ways.
        BigInteger Draw()
        {
            var bits = ((BigInteger)random.NextBits() << 64) | ((BigInteger)random.NextBits() << 32) | random.NextBits();
            var value = bits >> (28 + random.Range(0, 69));
            return random.Range(0, 2) == 0 ? value : -value;
        }
    }

    [Fact]
    public void Values_return_to_the_fast_form_as_soon_as_they_fit()
    {
        Assert.Equal(LargestFast, LargestFast + 1 - 1);
        Assert.NotEqual(LargestFast, LargestFast + 1);
        Assert.Equal(BigInteger.One << 63, ((BigNumber)(1L << 43)).RawBI);
        Assert.Equal(BigNumber.FromRawFast(long.MinValue), -(1L << 43));
    }

    [Fact]
    public void Impossible_results_throw_instead_of_wrapping()
    {
        Assert.Throws<DivideByZeroException>(() => BigNumber.One / 1e-7);
        Assert.Throws<OverflowException>(() => (BigNumber)double.NaN);
        Assert.Throws<OverflowException>(() => ((BigNumber)2_147_483_648).ToInt());
        Assert.Throws<OverflowException>(() => BigNumber.Pow(10, 30).ToLong());
        Assert.Throws<OverflowException>(() => BigNumber.Sqrt(-1));
        Assert.Throws<FormatException>(() => (BigNumber)"many");
    }

    [Fact]
    public void Roundings_and_powers()
    {
        Assert.Equal(-3, ((BigNumber)(-2.5)).ToInt());
        Assert.Equal(3, ((BigNumber)2.5).ToBigInt(true));
        Assert.Equal(-2, ((BigNumber)(-2.5)).ToBigInt(true));
        Assert.Equal(-3, ((BigNumber)(-2.5)).ToBigInt(false));
        Assert.Equal(1024, BigNumber.Pow(2, 10));
        Assert.Equal(1, BigNumber.Pow(7.5, 0));
        Assert.Equal(1000, BigNumber.Sqrt(1_000_000));
        Assert.Equal(Math.Pow(3, 12.3), BigNumber.Pow(3, 12.3).ToDouble(), 10.0);
        Assert.Equal(1e20, BigNumber.Sqrt(BigNumber.Pow(10, 40)).ToDouble(), 1e8);
    }

    [Theory]
    [InlineData("12345", 0, "12.3K")]
    [InlineData("-12345", 0, "-12.3K")]
    [InlineData("10000", 0, "10.0K")]
    [InlineData("99999.99", 0, "99.9K")]
    [InlineData("1000000", 0, "1.0M")]
    [InlineData("8796093022207.99", 0, "8.7T")]
    [InlineData("999999999999999", 0, "999.9T")]
    [InlineData("10500000000000000000000", 0, "10.5Z")]
    [InlineData("1500000000000000000000000000000", 0, "1.5e30")]
    [InlineData("-20000000000000000000000000000", 0, "-2.0e28")]
    [InlineData("9999.5", 0, "9.9K")]
    [InlineData("9999.4", 0, "9999")]
    [InlineData("2.5", 0, "2")]
    [InlineData("3.5", 0, "4")]
    [InlineData("12", 2, "12")]
    [InlineData("3.14159", 2, "3.14")]
    [InlineData("-0.3", 0, "0")]
    [InlineData("-0.004", 2, "0")]
    public void Shows_a_short_text(string number, int decimalPlaces, string shown) =>
        Assert.Equal(shown, ((BigNumber)number).GetUnitString(decimalPlaces));

    [Fact]
    public void Shows_a_large_floating_number_as_it_was_written() => Assert.Equal("2.0e28", ((BigNumber)2e28).GetUnitString(0));

    [Theory]
    [InlineData("9999", "9999")]
    [InlineData("-12345", "-12.3K")]
    [InlineData("123456789012", "123.4B")]
    [InlineData("999999999999999999999999999", "999.9Y")]
    [InlineData("1000000000000000000000000000", "1.0e27")]
    public void Shows_whole_amounts(string amount, string shown) =>
        Assert.Equal(shown, BigInteger.Parse(amount).GetUnitString());

    [Theory]
    [InlineData(999.0, 999, "999", "999")]
    [InlineData(1990.0, 1990, "1.9K", "1990")]
    [InlineData(5000.0, 5000, "5.0K", "5000")]
    [InlineData(1300.0, 1300, "1.3K", "1300")]
    [InlineData(999_999.4, 999_999, "1000.0K", "999999")]
    [InlineData(1_000_000.0, 1_001_000, "1.0M", "1.000A")]
    [InlineData(12_345_678.0, 1_012_345, "12.3M", "12.345A")]
    [InlineData(999_999_999.0, 1_999_999, "1000.0M", "999.999A")]
    [InlineData(1_234_567_890.0, 2_001_234, "1.2B", "1.234B")]
    [InlineData(1.5001e27, 8_001_500, "1.5e27", "1.500H")]
    [InlineData(1.23456e28, 8_012_345, "1.2e28", "12.345H")]
    public void Packs_into_a_score_that_reads_back(double number, long score, string scoreText, string alphabetText)
    {
        BigNumber value = number;

        Assert.Equal(score, value.ToLongScore());
        Assert.Equal(scoreText, BigNumber.LongScoreToString(score));
        Assert.Equal(alphabetText, value.GetUnitStringAlphabet());
        Assert.Equal(1, BigNumber.FromLongScore(score).ToDouble() / number, 0.001);
    }

    [Theory]
    [InlineData(-5_000_000)]
    [InlineData(3_000_000_000)]
    public void A_plain_score_is_the_number_itself(long score) => Assert.Equal(score, BigNumber.FromLongScore(score).ToLong());

    [Theory]
    [InlineData("0", "bsAA==")]
    [InlineData("-2.5", "bsAADY")]
    [InlineData("12345", "bsAACQAwM=")]
    [InlineData("-8796093022208", "bsAAAAAAAAAIA=")]
    [InlineData("123456789012345678901234567890", null)]
    public void Stored_form_reads_back(string number, string? stored)
    {
        BigNumber value = number;

        if (stored is not null)
            Assert.Equal(stored, value.SaveString());
        Assert.Equal(value, BigNumber.LoadString(value.SaveString()));
    }
}
