"""Speaks texts: festival reads them, a statistical voice gives spectra and pitch, vocoder.py makes the sound."""
import re, subprocess
import numpy as np
from scipy.io import wavfile
import vocoder

VOICE = '/usr/share/festival/voices/us/cmu_us_slt_arctic_hts/hts/cmu_us_slt_arctic_hts.htsvoice'
RATE, HOP, ALPHA = 32000, 160, 0.45
VOWELS = 'aa ae ah ao aw ax ay eh er ey ih iy ow oy uh uw'.split()
HUM = {-28: 'p t k ch pau'.split(), -22: 's sh f th hh'.split(), -13: 'b d g jh'.split(), -6: 'z v dh zh'.split()}     # dB against vowels
HELD = 'aa ae ah ao eh ih uh f l m n r s sh th v z'.split()       # sounds that a teacher can draw out

PHRASES = '''(Parameter.set 'Phrase_Method 'cart_tree) (set! phrase_cart_tree '((lisp_token_end_punc in (";" "!" "?")) ((BB))
  ((lisp_token_end_punc in ("," ":")) ((B)) ((n.name is 0) ((BB)) ((NB))))))'''     # pauses at signs and nowhere else
SOFT_T = '''(define (soft_t utt)
  (mapcar (lambda (s)
      (if (and (string-equal (item.name s) "t") (string-equal (item.feat s "p.ph_vc") "+") (string-equal (item.feat s "n.name") "er"))
          (item.set_name s "d")))
    (utt.relation.items utt 'Segment))
  utt)
(set! postlex_rules_hooks (append postlex_rules_hooks (list soft_t)))'''      # letter, water; else it sounds like lecture


def syllables(phones):
    """'z iy1 . d ae z' as festival's list of syllables."""
    parts = [p.split() for p in phones.split('.')]
    return ' '.join('((%s) %d)' % (' '.join(re.sub(r'\d', '', x) for x in p), any(x.endswith('1') for x in p)) for p in parts)


def read_aloud(texts, lexicon, folder):
    """Writes folder/N.lab, the reading of each text. Words in [brackets] are phones; lexicon has words that are read otherwise."""
    made_up = {}        # phones to the word that stands for them
    def name(match):
        return made_up.setdefault(match[1], 'zaq' + ''.join(chr(97 + int(d)) for d in '%03d' % len(made_up)) + 'a')
    plain = [re.sub(r'\[([^]]*)\]', name, t) for t in texts]
    entries = {word.lower(): phones for word, phones in lexicon.items()} | {word: phones for phones, word in made_up.items()}
    script = ['(voice_cmu_us_slt_arctic_hts)', PHRASES, SOFT_T]
    script += [f'''(lex.add.entry '("{w}" nil ({syllables(p)})))''' for word, p in entries.items() for w in (word, word.capitalize())]
    script += ['''(define (lab file text)
  (let ((u (eval (list 'Utterance 'Text text))) (fd (fopen file "w")))
    (utt.synth u)
    (mapcar (lambda (l) (format fd "%s" l)) (hts_dump_feats_string_list u hts_feats_list))
    (fclose fd)))''']
    script += ['(lab "%s/%d.lab" "%s")' % (folder, i, t.replace('"', '').replace('.', ';')) for i, t in enumerate(plain)]       # full stops could be abbreviations
    (folder / 'read.scm').write_text('\n'.join(script))
    subprocess.run(['festival', '-b', str(folder / 'read.scm')], check=True)


def phones(lab):
    """(phone, first row, end row) from a label file with times."""
    found = []
    for line in lab.read_text().splitlines():
        start, end, label = line.split()
        found.append((re.search(r'-(\w+)\+', label)[1], int(start) // 50000, int(end) // 50000))
    return found


def limit_murmur(spectra, spoken):
    """The voice hums through its closed lips and at the end of vowels, which turns 'cup' into 'cump'."""
    hz = np.fft.rfftfreq(vocoder.FFT, 1 / RATE)
    hum = 10 * np.log10((np.abs(spectra[:, (hz > 80) & (hz < 400)]) ** 2).sum(axis=1) + 1e-9)
    usual = np.median(np.concatenate([hum[start:end] for phone, start, end in spoken if phone in VOWELS] or [hum]))
    most = np.concatenate([np.full(end - start, next((m for m, these in HUM.items() if phone in these), 1.0)) for phone, start, end in spoken])
    most = np.convolve(np.pad(most, 2, 'edge'), np.ones(5) / 5, 'valid')
    over = np.maximum(hum - usual - most, 0)
    spectra *= 10 ** (-over[:, None] / 20 * np.clip((800 - hz) / 350, 0, 1))


def held(spoken, seconds):
    """Rows to speak, as fractions, so that a sound that stands alone lasts; and which of them need a hum of their own."""
    rows, hums = [], []
    for i, (phone, start, end) in enumerate(spoken):
        alone = 0 < i < len(spoken) - 1 and spoken[i - 1][0] == spoken[i + 1][0] == 'pau'
        count = max(end - start, int(seconds * RATE / HOP) if alone and phone in HELD else 0)
        third = (end - start) // 3
        rows += [*range(start, start + third), *np.linspace(start + third, end - third - 1, count - 2 * third), *range(end - third, end)]
        hums += [alone and phone in 'vz'] * count
    return np.array(rows), np.array(hums)


def keep_humming(hz, spoken):
    """The voice drops out in many a z and v between vowels: lets it run on."""
    voiced = np.flatnonzero(hz)
    for (phone, start, end), (after, _, _) in zip(spoken, spoken[1:]):
        if phone in ('z', 'v', 'dh', 'zh') and after != 'pau':
            hz[start:end] = np.interp(np.arange(start, end), voiced, hz[voiced])


def express(hz, spoken, text):
    """Questions that want a yes or no rise at their end, unfinished lines stay up, and cheerful ones move more."""
    phrases = re.findall(r'([^.,!?:]+)([.,!?:]?)', re.sub(r'\[[^]]*\]', 'x', text))
    pauses = [i for i, (phone, _, _) in enumerate(spoken) if phone == 'pau']
    if len(phrases) != len(pauses) - 1:
        raise ValueError(f'{len(pauses) - 1} phrases are spoken in: {text}')
    middle = np.median(hz[hz > 0])
    for (words, mark), first, last in zip(phrases, pauses, pauses[1:]):
        start, end = spoken[first][2], spoken[last][1]
        part = hz[start:end]
        voiced = part > 0
        if mark == '!':
            part[voiced] = middle * 1.08 * (part[voiced] / middle) ** 1.6
        if mark == '?' and re.match(r'\s*(are|is|do|does|did|can|will|would|shall|have|has)\b', words, re.I) or not mark:
            vowels = [a for phone, a, _ in spoken[first:last] if phone in VOWELS]
            bend = np.clip((np.arange(start, end) - vowels[-1]) / (end - vowels[-1]), 0, 1)
            top = middle * (1.45 if mark else 1.1)
            part[voiced] = (part ** (1 - bend) * top ** bend)[voiced]


def statistical(lab, text, speed, semitones, liveliness, size, breath=0.0):
    timed, spectra, pitch = (lab.with_suffix(x) for x in ('.times', '.mgc', '.lf0'))
    subprocess.run(['hts_engine', '-m', VOICE, '-r', str(speed), '-fm', str(semitones), '-jf', str(liveliness),
                    '-om', str(spectra), '-of', str(pitch), '-od', str(timed), str(lab)], check=True)
    cepstra = np.fromfile(spectra, 'f4').reshape(-1, 45).astype(float)
    pitch = np.fromfile(pitch, 'f4').astype(float)
    hz = np.where(pitch > 0, np.exp(np.maximum(pitch, 0)), 0)
    spoken = phones(timed)
    keep_humming(hz, spoken)
    express(hz, spoken, text)
    rows, hums = held(spoken, 0.42)
    if hums.any():      # a lone z or v comes out as s or f
        cepstra[np.unique(np.round(rows[hums]).astype(int))] += vocoder.shelf(ALPHA, RATE, 500, 16)
    spectra = vocoder.responses(cepstra, ALPHA, size)
    limit_murmur(spectra, spoken)
    i = np.floor(rows).astype(int)
    f = (rows - i)[:, None]
    spectra = spectra[i] * (1 - f) + spectra[np.minimum(i + 1, len(spectra) - 1)] * f
    hz = hz[np.round(rows).astype(int)]
    if hums.any():
        hz[hums] = np.linspace(1.02, 0.95, hums.sum()) * np.median(hz[hz > 0])
    return vocoder.speak(spectra, hz, RATE, HOP, breath), RATE


def spoken_by_man(text, lexicon, folder, speed):
    """A man's voice, which comes with its own reading; phones in the text are not for it."""
    folder.mkdir()
    extra = folder / 'man.lex'
    extra.write_text(''.join(f'"{word}" nil : {phones.replace(" .", "")}\n' for word, phones in lexicon.items()))
    wav = folder / 'man.wav'
    subprocess.run(['flite', '-voice', 'rms', '-add_lex', str(extra), '--setf', f'duration_stretch={1 / speed}', '-t', text, '-o', str(wav)], check=True)
    rate, x = wavfile.read(wav)
    return x / 32768, rate
